import { ownMember } from '@/core/own-member';
import { ServiceError } from '../../errors';

/** An entry of a sample table, or the gateway's refusal. */
export function entryOf<Entry>(table: Readonly<Record<string, Entry>>, id: string): Entry {
  const entry = ownMember(table, id);
  if (entry === undefined) throw new ServiceError('not_found');
  return entry;
}
