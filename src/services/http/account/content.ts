import type { HttpContext } from '../transport/client.types';
import { type ContentBundle, contentResponse } from './content.records';

export type ContentService = {
  /** What the current target language is practised with. */
  load: () => Promise<ContentBundle>;
};

export const createHttpContent = ({ api }: HttpContext): ContentService => ({
  load: () => api.get('/v1/content', contentResponse),
});
