/*
 * Takes the mock checks service through whole attempts: start one, submit sections, finish it,
 * then ask next how the outcome changed what is due. Each test creates its own service without
 * latency, so attempts and scores don't carry over from one test to another.
 */
import { createMockChecks } from '.';

const MENU = { answers: { 1: 'B', 2: 'eighteen' } };

it.each([
  ['topic', 'numbers', /^listen read .*quiz$/],
  ['stage', 'foundation', /^listen speak read write$/],
  ['periodic', null, /^listen write$/],
] as const)('assembles a %s check, and grades it 0 without an answer', async (kind, ref, kinds) => {
  const checks = createMockChecks({ latencyMs: 0 });
  // The stage row sends null too, yet expects 'foundation': start has to fill in the sample's
  // current stage.
  const attempt = await checks.start(kind, kind === 'topic' ? ref : null);
  expect(attempt.ref).toBe(ref);
  expect(attempt.sections.map(({ block }) => block.kind).join(' ')).toMatch(kinds);
  const { result } = await checks.finish(attempt.id);
  // An attempt without answers can still be finished. Just the stage kind gets a verdict, here
  // false; for the others passed is null.
  expect(result).toMatchObject({ score: 0, passed: kind === 'stage' ? false : null, microSkillsChanged: [] });
  // A score of 0 is enough to end the periodic check's turn, because the service asks whether a
  // score exists, not how high it is.
  expect((await checks.next()).periodic).toEqual({ due: kind !== 'periodic', dueAt: null, attemptId: null });
});

it('resumes the open attempt, takes one answer a section, and forgets one that is started over', async () => {
  const checks = createMockChecks({ latencyMs: 0 });
  const { id, sections } = await checks.start('topic', 'numbers');
  const reading = sections.filter(({ skill }) => skill === 'reading');
  expect((await checks.submit(id, 's2', 'read', MENU, 1)).unit).toEqual({
    blocksDone: 1,
    blocksTotal: sections.length,
    done: false,
  });
  await expect(checks.submit(id, 's2', 'read', MENU, 1)).rejects.toMatchObject({ code: 'section_closed' });
  // Without the restart flag the same attempt comes back, so the answer to s2 is still in it.
  expect((await checks.start('topic', 'numbers')).sections[1]).toMatchObject({ state: 'done', result: { score: 1 } });

  const fresh = await checks.start('topic', 'numbers', true);
  await expect(checks.get(id)).rejects.toMatchObject({ code: 'not_found' });
  expect((await checks.next()).topics).toMatchObject([{ state: 'due', attemptId: fresh.id }]);
  await checks.submit(fresh.id, 's2', 'read', MENU, 1);
  // One right section counts against all sections for the total, but against the reading sections
  // alone for its skill.
  expect((await checks.finish(fresh.id)).result).toMatchObject({
    score: 1 / sections.length,
    bySkill: [{ score: 0 }, { score: 1 / reading.length }],
  });
  // Section s1 was never answered; finishing the attempt is what closed it.
  await expect(checks.submit(fresh.id, 's1', 'listen', MENU, 1)).rejects.toMatchObject({ code: 'section_closed' });
});

it('reports a stage as passed once its check is', async () => {
  const checks = createMockChecks({ latencyMs: 0 });
  const { id, sections } = await checks.start('stage', 'foundation');
  // Sent as links, which the sample takes at the score that they report.
  for (const { key } of sections) await checks.submit(id, key, 'link', { done: true, score: 1 }, 1);
  expect((await checks.finish(id)).result).toMatchObject({ passed: true, microSkillsChanged: [{ to: 'solid' }] });
  expect((await checks.next()).stage).toMatchObject({ state: 'passed', attemptId: null });
});
