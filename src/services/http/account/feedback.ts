/*
 * Posts a learner's message and its topic to the gateway, adding the fixed platform 'android',
 * which the caller doesn't pass.
 */
import type { FeedbackTopic } from '../../constants';
import type { HttpContext } from '../transport/client.types';

export type Feedback = { topic: FeedbackTopic; message: string };

export type FeedbackService = { send: (feedback: Feedback) => Promise<void> };

export const createHttpFeedback = ({ api }: HttpContext): FeedbackService => ({
  send: ({ topic, message }) => api.post('/v1/feedback', { topic, message, platform: 'android' }, null),
});
