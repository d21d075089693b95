/*
 * Renders the pick step of a vocabulary lesson and hands it no params.
 */
import { PickScreen } from '@/vocab/lesson/steps/pick-screen';

export default function PickRoute() {
  return <PickScreen />;
}
