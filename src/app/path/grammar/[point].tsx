/*
 * Opens a grammar point, with '' for an absent one; a new `name` alone doesn't mount the screen
 * anew.
 */
import { GrammarPointScreen } from '@/path/grammar/grammar-point-screen';
import { useTextParams } from '@/shell/navigation/route-params';

export default function GrammarPointRoute() {
  const { point = '', name } = useTextParams();
  return <GrammarPointScreen key={point} point={point} name={name} />;
}
