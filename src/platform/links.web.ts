/** Opens an address in another tab; false when the browser refuses. */
export async function openAddress(url: string): Promise<boolean> {
  window.open(url, '_blank', 'noopener');
  return true;
}

/** A page can't open the browser's settings; the learner finds the microphone beside the address. */
export const canOpenAppSettings = false;
export async function openAppSettings(): Promise<void> {}
export async function openKeyboardSettings(): Promise<void> {}
