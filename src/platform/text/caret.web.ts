import type { TextInput } from 'react-native';

// The web port hands out the browser's own field, and leaves `setSelection` out.
export const placeCaret = (field: TextInput, place: number) =>
  (field as unknown as HTMLInputElement).setSelectionRange(place, place);
