/*
 * Checks that the guide client asks for its clips without a token, and that it answers null
 * instead of failing when they can't be read or fetched.
 */
import { testCalls } from '../testing';
import { createHttpGuide } from './guide';

const request = {
  method: 'GET',
  path: '/v1/guide/audio',
  query: { locale: 'vi' },
  headers: { authorization: undefined },
} as const;

testCalls('guide', createHttpGuide, [
  {
    name: 'loads the clips',
    call: (guide) => guide.audio('vi'),
    request,
    answer: { locale: 'vi', voice: null, items: { today: { text: 'Chào bạn!', url: null } } },
    record: { today: { text: 'Chào bạn!', url: null } },
  },
  {
    name: 'does without clips that are incomplete',
    // A clip's `url` may be null but not absent, so parsing throws and the client's catch turns
    // that into null.
    call: (guide) => guide.audio('vi'),
    request,
    answer: { locale: 'vi', voice: null, items: { today: { text: 'Chào bạn!' } } },
    record: null,
  },
  {
    name: 'does without clips that it may not have',
    call: (guide) => guide.audio('vi'),
    request,
    status: 401,
    record: null,
  },
]);
