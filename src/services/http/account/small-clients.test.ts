/*
 * Tests the small clients for configuration, content, reports, feedback and diagnostics, mostly by
 * the exact request that a call sends. The configuration also gets a test of its own for a gateway
 * under maintenance, where the number of requests matters.
 */
import { createHttpReport } from '../lab/report';
import { startGateway, testCalls, testContext } from '../testing';
import { createHttpConfig } from './config';
import { createHttpContent } from './content';
import { createHttpDiagnostics } from './diagnostics';
import { createHttpFeedback } from './feedback';

testCalls('config', createHttpConfig, [
  {
    name: 'gives the record as it is, without a token',
    // The inner record comes back without its `version`, and its names and values are untouched:
    // `score_good_min` stays in snake_case, and 'odd' is not refused here.
    call: (config) => config.fetch(),
    request: { method: 'GET', path: '/v1/config', headers: { authorization: undefined } },
    answer: { version: '7', config: { score_good_min: 'odd', flags: { maintenance: true } } },
    record: { score_good_min: 'odd', flags: { maintenance: true } },
  },
  {
    name: 'refuses an answer without a record',
    call: (config) => config.fetch(),
    request: { method: 'GET', path: '/v1/config' },
    answer: { version: '7' },
    fails: 'bad_response',
  },
]);

it('does not ask again and again for the configuration of a closed gateway', async () => {
  const gateway = await startGateway(() => ({ status: 503, json: { error: { code: 'maintenance' } } }));
  // Stands for an app that fetches the configuration again when told that the gateway is closed.
  // If the configuration's own failure set this off, each failure would start another fetch.
  // `config` is assigned on the next line, before anything can call this.
  const onBlocked = jest.fn(() => void config.fetch().catch(() => undefined));
  const config = createHttpConfig(testContext(gateway, { onBlocked }));
  // Both calls start before either is answered, so they have to share one request.
  const forced = [config.fetch(), config.fetch()];
  await expect(forced[0]).rejects.toMatchObject({ code: 'maintenance' });
  await expect(forced[1]).rejects.toMatchObject({ code: 'maintenance' });
  // One request served both calls, and neither failure reached `onBlocked`.
  expect([gateway.requests.length, onBlocked.mock.calls.length]).toEqual([1, 0]);
  // The shared request is not kept once it has failed: a later call asks again, which makes the
  // second request.
  await expect(config.fetch()).rejects.toMatchObject({ code: 'maintenance' });
  expect(gateway.requests).toHaveLength(2);
  await gateway.close();
});

testCalls('content', createHttpContent, [
  {
    name: 'refuses a broken bundle',
    // A version alone is no bundle. The language that is practised goes in a header, not in the
    // path or the query.
    call: (content) => content.load(),
    request: { method: 'GET', path: '/v1/content', headers: { 'x-target-language': 'en' } },
    answer: { version: '7' },
    fails: 'bad_response',
  },
]);

testCalls('report', createHttpReport, [
  {
    name: 'names the unit',
    call: (report) =>
      report.submit({ assessmentId: 'a1', sentenceId: 's1', unit: 'u-1', word: 'ship', ipa: 'ʃɪp', reason: 'sample' }),
    request: {
      method: 'POST',
      path: '/v1/reports',
      body: { assessment_id: 'a1', sentence_id: 's1', unit: 'u-1', word: 'ship', ipa: 'ʃɪp', reason: 'sample' },
    },
  },
  {
    name: 'leaves out a unit that the gateway would refuse',
    // 'Unit 1' is dropped from the body and the report is still sent. The null word and ipa stay
    // in it as null, whereas the assessment that was never given is left out.
    call: (report) => report.submit({ sentenceId: '', unit: 'Unit 1', word: null, ipa: null, reason: 'other' }),
    request: {
      method: 'POST',
      path: '/v1/reports',
      body: { sentence_id: '', word: null, ipa: null, reason: 'other' },
    },
  },
]);

testCalls('feedback', createHttpFeedback, [
  {
    name: 'sends a message',
    // The caller gives no platform; the client adds it.
    call: (feedback) => feedback.send({ topic: 'idea', message: 'Thêm bài nghe' }),
    request: {
      method: 'POST',
      path: '/v1/feedback',
      body: { topic: 'idea', message: 'Thêm bài nghe', platform: 'android' },
    },
  },
]);

testCalls('diagnostics', createHttpDiagnostics, [
  {
    name: 'sends events',
    // The first event has no take, code or status, and the second take has no `speechDb`. None of
    // these may show up in the body, not even as null.
    call: (diagnostics) =>
      diagnostics.send([
        { where: 'a', message: 'm', at: 't' },
        {
          where: 'b',
          code: 'c',
          message: 'm',
          take: { durationMs: 9, verdict: 'ok', noiseDb: -52.4, hasUri: true },
          at: 't',
        },
      ]),
    request: {
      method: 'POST',
      path: '/v1/diagnostics',
      body: {
        events: [
          { where: 'a', message: 'm', at: 't' },
          {
            where: 'b',
            code: 'c',
            message: 'm',
            take: { duration_ms: 9, verdict: 'ok', noise_db: -52.4, has_uri: true },
            at: 't',
          },
        ],
      },
    },
  },
  {
    name: 'sends the times of a turn',
    // `sentMs` and `playMs` are not given, so the body has neither of them.
    call: (diagnostics) => diagnostics.timing({ requestId: 'r1', takeMs: 5, responseMs: 900, play: 'none' }),
    request: {
      method: 'POST',
      path: '/v1/diagnostics/timing',
      body: { request_id: 'r1', take_ms: 5, response_ms: 900, play: 'none' },
    },
  },
]);
