/*
 * Renders the hub against a mock exam service and checks what it shows and where its rows lead. A
 * test passes show() a function that overrides parts of the home record, then looks up texts or
 * presses a row and reads the route. The other routes are empty screens that give navigation
 * somewhere to land.
 */
import { screen } from 'expo-router/testing-library';
import { i18n } from '@/core/i18n';
import { services } from '@/services';
import type { ExamHome } from '@/services/http/exam/exam.records';
import { createMockExam } from '@/services/mock/exam/exam';
import { Empty, here, open, press } from '@/shell/testing/walk';
import { ExamHubScreen } from './hub-screen';

const routes = { index: Empty, hub: () => <ExamHubScreen exam="ielts" />, 'exam/pretest': Empty, 'exam/level': Empty };

/**
 * The goal has to be saved before home is read, because the hub redirects away from a home without
 * one. The override replaces whole top-level fields, so a test that changes one band must spread
 * the rest of bands itself.
 */
async function show(change: (home: ExamHome) => Partial<ExamHome>) {
  await i18n.changeLanguage('en');
  const sample = createMockExam({ latencyMs: 0 });
  const aim = { variant: 'academic', targetBand: 7, floor: null, minutesPerDay: 30 };
  await sample.saveGoal('', { ...aim, startMode: 'now', declaredBand: null, focusSkill: null });
  const home = await sample.home('');
  Object.assign(services.exam, sample, { home: async () => ({ ...home, ...change(home) }) });
  await open(routes, '/hub');
}

// Writing has a band of 6, but a declared one, so its tile counts answers instead, and its 25
// samples read as 20/20.
it('shows on a tile only a band that was measured', async () => {
  await show(({ bands }) => ({
    bands: {
      ...bands,
      overall: { ...bands.overall, band: 5.5, lo: 5, hi: 6 },
      reading: { ...bands.reading, band: 5, source: 'measured', capped: true },
      writing: { ...bands.writing, band: 6, source: 'declared', samples: 25 },
    },
  }));
  screen.getByText('about 5.0–6.0');
  screen.getByLabelText('Reading. 5.0+');
  screen.getByLabelText('Writing. 20/20 questions');
});

// With an empty list, the link falls back to the single check named in home.diagnostic.
it('leads straight to the level check where there is no choice', async () => {
  await show(() => ({ diagnostics: [] }));
  await press('Find out your band now. An optional test that gives a band for each skill');
  expect(here()).toBe('/exam/pretest');
});

// Doubling the list brings up the row for another band, which needs more than one check. The mock
// whose last attempt is 'open' must get no report button: getByText fails on a second match for
// "report".
it('offers the results of finished tests, but no report of the one under way', async () => {
  await show(({ diagnostics, mocks }) => ({
    diagnostic: { itemId: 'diag.01', lastAttemptId: 'checked', done: true },
    diagnostics: [...diagnostics, ...diagnostics],
    openAttempt: { id: 'open', kind: 'mock', title: 'Second' },
    mocks: mocks.flatMap((mock) => [
      { ...mock, lastAttemptId: 'over', lastBand: 4, lastBandFloored: true },
      { ...mock, itemId: 'second', lastAttemptId: 'open' },
    ]),
  }));
  screen.getByText('See your level check result');
  expect(screen.getByText(/report/)).toHaveTextContent('Last time: up to 4.0, see the report');
  await press('Take the check for another band');
  expect(here()).toBe('/exam/level');
});
