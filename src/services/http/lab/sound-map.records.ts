/*
 * Checks the lists of vowels and consonants, each sound with its level; either list may be empty.
 */
import * as v from 'valibot';
import { pronunciationLevel } from '../transport/core.records';

const sounds = v.array(v.object({ ipa: v.string(), level: pronunciationLevel }));

export const soundMapResponse = v.object({ vowels: sounds, consonants: sounds });
export type SoundMap = v.InferOutput<typeof soundMapResponse>;
