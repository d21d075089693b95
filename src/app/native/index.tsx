/*
 * Renders the native home screen, which takes nothing from the route.
 */
import { NativeHomeScreen } from '@/vocab/native/native-home-screen';

export default function NativeHomeRoute() {
  return <NativeHomeScreen />;
}
