/*
 * Turns a take and the caller's fields into a form whose values are all text, apart from the sound
 * file, which goes in last.
 */
import { ServiceError } from '../../errors';
import type { TakeForm } from './client.types';

/**
 * 41.26 gives 41.3.
 */
const toTenths = (value: number) => Math.round(value * 10) / 10;

/** `appendFile` adds the sound file at an address as the form's part of the given name. */
type AppendFile = (form: FormData, name: string, uri: string) => Promise<void>;

export function createTakeForm(appendFile: AppendFile): TakeForm {
  return async (fields, take) => {
    if (!take.uri) throw new ServiceError('validation_error', 'take has no audio file');
    const form = new FormData();
    const add = (name: string, value: string | number | boolean) => form.append(name, String(value));
    for (const [name, value] of Object.entries(fields)) {
      // String would send these as the words "null" and "undefined"; 0, false and empty text do go
      // out.
      if (value !== undefined && value !== null) add(name, value);
    }
    // Without measured windows both levels stay out of the form.
    if (take.summary.windows > 0) {
      add('noise_db', toTenths(take.summary.noiseDb));
      add('speech_db', toTenths(take.summary.speechDb));
    }
    if (take.speech) {
      add('speech_start_ms', Math.round(take.speech.startMs));
      add('speech_end_ms', Math.round(take.speech.endMs));
    }
    await appendFile(form, 'audio', take.uri);
    return form;
  };
}
