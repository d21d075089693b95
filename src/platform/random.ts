import { randomUUID } from 'expo-crypto';

/** A new id that no other phone will make. */
export const randomId = (): string => randomUUID();
