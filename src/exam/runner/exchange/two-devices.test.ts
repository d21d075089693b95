import { wait } from '@/core/wait';
import { ServiceError } from '@/services/errors';
import { sectionQueue } from '../../kit/queues';
import { clearDrafts } from '../drafts/exam-drafts';
import { standInChangingGateway } from '../testing/changing-gateway';
import { gateway, standInExam } from '../testing/sit';
import { createSectionExchange } from './section-exchange';

standInExam();

const SEEDS = 400;
const LISTENING = { skill: 'listening', parts: [{ id: 'p1', line_count: 90, questions: [] }] };

/** The same for a seed every time, so that a day on which something got lost can be lived again. */
function chancesOf(seed: number) {
  let state = 1000 + seed;
  const upTo = (most: number) => {
    state = (state * 48_271) % 2_147_483_647;
    return (most * state) / 2_147_483_647;
  };
  return { upTo, happens: (share: number) => upTo(1) < share };
}

/**
 * A learner answers three questions, with a second device open beside the first, while requests get lost and the app is
 * closed or crashes. Answers the journal of the day if something typed got lost.
 */
async function live(seed: number, isSecondUsed: boolean): Promise<string[]> {
  const { upTo, happens } = chancesOf(seed);
  const school = standInChangingGateway(LISTENING);
  const journal = [`seed ${seed}`];
  const typed: Record<string, string> = {};
  const told = new Set<string>();
  let isCalm = false;

  async function request<Answer>(name: string, work: () => Answer): Promise<Answer> {
    const arrive = () => {
      const answer = work();
      journal.push(`${name}: ${JSON.stringify(school.section('listening').draft)}`);
      return answer;
    };
    await wait(upTo(300));
    const isLost = !isCalm && happens(0.25);
    // It may still arrive when nobody waits for it any more. With a second device that isn't long after: once the other
    // one has built on what came late, nobody can tell it from a correction.
    if (isLost && happens(0.5)) setTimeout(arrive, upTo(isSecondUsed ? 1000 : 20_000));
    const answer = isLost ? null : arrive();
    await wait(upTo(300));
    if (answer && (isCalm || happens(0.75))) return answer;
    journal.push(`${name}, without an answer`);
    throw new ServiceError('network');
  }
  gateway('saveDraft').mockImplementation((_exam, device, key, update) =>
    request(`${device} saves`, () => school.save(key, update)),
  );

  /** What a device keeps lies under the attempt's name, so each has its own. */
  async function open(device: string) {
    const [section] = (await sectionQueue.load(async () => school.attempt())).sections;
    if (!section) throw new Error('no section');
    const visit = { isLeft: false, hasCrashed: false };
    const exchange = createSectionExchange({
      exam: 'general',
      attemptId: device,
      section,
      read: async () => {
        const attempt = await request(`${device} reads`, school.attempt);
        if (!visit.hasCrashed) attempt.sections.forEach(exchange.follow);
        return attempt;
      },
      isOpen: () => !visit.hasCrashed,
      isLeft: () => visit.isLeft,
    });
    const listen = () => {
      for (const question of exchange.getState().disputed) told.add(question);
    };
    listen();
    exchange.subscribe(listen);
    const end = exchange.open();
    const close = (hasCrashed: boolean) => {
      journal.push(`${device} ${hasCrashed ? 'crashes' : 'is closed'}`);
      Object.assign(visit, { isLeft: true, hasCrashed });
      end();
    };
    return { ...exchange, device, close };
  }

  for (const device of ['tablet', 'phone']) clearDrafts(device, ['listening']);
  let [here, there] = [await open('tablet'), await open('phone')];
  for (let step = 1; step <= 10; step += 1) {
    if (isSecondUsed && happens(0.3)) {
      [here, there] = [there, here];
      here.readAndSave().catch(() => null);
      await wait(upTo(4000));
    }
    if (happens(0.2)) {
      here.close(happens(0.5));
      here = await open(here.device);
    } else {
      const question = `${Math.ceil(upTo(3))}`;
      const text = happens(0.15) ? '' : `step ${step}`;
      journal.push(`${here.device} types ${question}: ${text}`);
      typed[question] = text;
      here.save({ answers: { ...here.latest().answers, [question]: text } });
    }
    await wait(upTo(happens(0.5) ? 2500 : 20_000));
  }
  isCalm = true;
  await wait(25_000);
  for (const { readAndSave } of [here, there, here, there]) await readAndSave();

  const works = [school.section('listening').draft, here.latest(), there.latest()];
  const lost = Object.entries(typed).filter(([question, text]) => {
    const [held = '', ...shown] = works.map((work) => work?.answers?.[question] ?? '');
    const isExcused = text === '' || (isSecondUsed && held !== '' && told.has(question));
    return shown.some((one) => one !== held) || (held !== text && !isExcused);
  });
  for (const { close } of [here, there]) close(true);
  return lost.length > 0 ? [...journal, `lost: ${lost.join('; ')}`] : [];
}

it.each([
  ['one device', false],
  ['two devices, or tells of the other answer', true],
])('keeps what was typed last on %s', async (_, isSecondUsed) => {
  for (let seed = 1; seed <= SEEDS; seed += 1) {
    let isOver = false;
    const day = live(seed, isSecondUsed).finally(() => {
      isOver = true;
    });
    while (!isOver) await jest.advanceTimersByTimeAsync(10_000);
    expect(await day).toEqual([]);
  }
});
