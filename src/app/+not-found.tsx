import { useEffect } from 'react';
import { startOver } from '@/shell/navigation/go-back';

/** An address without a screen leads back to the start. */
export default function NotFound() {
  useEffect(startOver, []);
  return null;
}
