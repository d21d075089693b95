/** Adds the WAV file at an address to a form. The phone reads the file itself while it uploads. */
export async function appendWavFile(form: FormData, name: string, uri: string): Promise<void> {
  // The phone's form takes this record for a file; the types know only the browser's.
  form.append(name, { uri, name: 'take.wav', type: 'audio/wav' } as unknown as Blob);
}
