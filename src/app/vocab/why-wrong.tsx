/*
 * Renders the why-wrong screen and hands it no params.
 */
import { WhyWrongScreen } from '@/vocab/why-wrong/why-wrong-screen';

export default function WhyWrongRoute() {
  return <WhyWrongScreen />;
}
