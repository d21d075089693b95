/*
 * Runs the block that the two params name together, and redirects to '/' when either is absent or
 * empty.
 */
import { Redirect } from 'expo-router';
import { BlockRunnerScreen } from '@/blocks/runner/block-runner-screen';
import { useTextParams } from '@/shell/navigation/route-params';

export default function BlockRoute() {
  const { unit, block } = useTextParams();
  if (!unit || !block) return <Redirect href="/" />;
  return <BlockRunnerScreen unitId={unit} blockId={block} />;
}
