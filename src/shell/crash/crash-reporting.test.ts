import { KEYS, storage } from '@/core/storage';
import { pendingDiagnostics } from '@/services/diagnostics-log';
import { markAlive, markCleanExit, setCrashRoute } from './alive-marker';
import { checkPreviousRun, installCrashReporting, reportCrash } from './crash-reporting';

// An app that runs what was built into it.
jest.mock('expo-updates', () => ({ isEnabled: false }));

beforeEach(() => {
  storage.remove(KEYS.diagnostics);
});

const reports = () => pendingDiagnostics().map(({ where, message }) => `${where} ${message}`);

it('tells of a run that ended before the learner left the app', () => {
  // No note is there yet, so this only remembers the route, and the check that follows finds
  // nothing.
  setCrashRoute('/lab/record');
  checkPreviousRun();
  markAlive();
  // Rewrites the note, as there is one now. The path has 110 characters and is cut to 80.
  setCrashRoute(`/lab/word/${'x'.repeat(100)}`);
  checkPreviousRun();
  checkPreviousRun();
  markAlive();
  markCleanExit();
  checkPreviousRun();
  const [event, ...others] = pendingDiagnostics();
  expect(others).toEqual([]);
  expect(event).toMatchObject({ where: 'crash.native', code: 'ForegroundExit', params: { prev_update: 'embedded' } });
  expect(event?.params?.['route']).toHaveLength(80);
});

it('tells of such a run also when its note is broken', () => {
  storage.set(KEYS.aliveMarker, 'null}');
  checkPreviousRun();
  expect(pendingDiagnostics()).toHaveLength(1);
});

it('hears of errors that nobody caught, each once, and leaves them to the system', () => {
  const system = jest.fn();
  let handler: (error: unknown, isFatal?: boolean) => void = system;
  const setGlobalHandler = (next: typeof handler) => {
    handler = next;
  };
  Object.assign(globalThis, { ErrorUtils: { getGlobalHandler: () => system, setGlobalHandler } });
  installCrashReporting();
  installCrashReporting();
  markAlive();
  const error = new Error('lost');
  handler(error, true);
  handler(error, true);
  expect(system.mock.calls).toEqual([
    [error, true],
    [error, true],
  ]);
  // The fatal error was reported already. With its note left, the next start would report it again
  // as a native crash.
  expect(storage.getText(KEYS.aliveMarker)).toBeUndefined();
  expect(pendingDiagnostics()).toMatchObject([{ where: 'crash.js', params: { fatal: true } }]);
});

it('reports no more than eight crashes of a run', () => {
  reportCrash('crash.render', new Error('lost'));
  reportCrash('crash.promise', 'a text');
  // Can't be turned into a text.
  reportCrash('crash.promise', Object.create(null));
  for (let n = 1; n <= 9; n += 1) reportCrash('crash.render', new Error(`number ${n}`));
  // The test before used one of the eight places for its crash.js error, so seven are left: two
  // here and the numbers 1 to 5. The object without a prototype throws while its key is made and
  // takes no place.
  expect(reports()).toEqual([
    'crash.render lost',
    'crash.promise a text',
    ...[1, 2, 3, 4, 5].map((n) => `crash.render number ${n}`),
  ]);
});
