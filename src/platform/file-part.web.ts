/** Adds the WAV file at an address to a form. A browser uploads a file only as a Blob. */
export async function appendWavFile(form: FormData, name: string, uri: string): Promise<void> {
  const file = await (await fetch(uri)).blob();
  form.append(name, new Blob([file], { type: 'audio/wav' }), 'take.wav');
}
