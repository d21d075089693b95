import { requireOptionalNativeModule } from 'expo';
import { File, Paths } from 'expo-file-system';
import type { VadRunner } from './vad-runner.types';

const MODEL = 'models/silero_vad.onnx';

export const vadRunner = (): VadRunner | null => requireOptionalNativeModule<VadRunner>('SileroVad');

/** The model's location: a copy in the cache, since a file inside the app's package can't be opened by its path. */
export async function vadModel(): Promise<string> {
  const shipped = new File(Paths.bundle, MODEL);
  const copy = new File(Paths.cache, 'silero_vad.onnx');
  try {
    if (!copy.exists || copy.size !== shipped.size) await shipped.copy(copy, { overwrite: true });
    return copy.uri;
  } catch {
    return shipped.uri;
  }
}
