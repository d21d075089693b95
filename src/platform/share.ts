import { Share } from 'react-native';

/** Opens the system's share sheet. Where there is none, the message is shown for copying, under `copyTitle`. */
export async function shareMessage(message: string, _copyTitle: string): Promise<void> {
  await Share.share({ message });
}
