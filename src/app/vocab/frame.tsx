/*
 * Renders the frame step of a vocabulary lesson and hands it no params.
 */
import { FrameScreen } from '@/vocab/lesson/steps/frame-screen';

export default function FrameRoute() {
  return <FrameScreen />;
}
