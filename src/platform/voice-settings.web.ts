/** A page can't open the system's settings. */
export async function openVoiceSettings(): Promise<void> {}
