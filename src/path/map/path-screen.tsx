/*
 * Loads the path, the plan of the day and the films, and decides which of them fill the screen.
 * The stored mode picks films or lessons, and the lessons need an overview with a stage before the
 * map can be drawn. Until then the pending part stands in, with a retry that loads path and plan
 * together. The window's width decides where the card for today goes.
 */
import { useAsync, useRefreshOnFocus } from '@/core/use-async';
import { FilmList, useFilms } from '@/scenes';
import { services } from '@/services';
import { Screen } from '@/ui';
import { SCREEN_TOP } from '@/ui/layout/screen';
import { COLUMN_MAX, useWindowClass } from '@/ui/layout/window-class';
import { raiseTapShields } from '@/ui/tap-shield';
import { usePalette } from '@/ui/theme';
import { tellExamAgain } from '../goal/exam-goal';
import { PathPending } from '../parts/path-pending';
import { loadPlan } from '../today/load-plan';
import { TodayCard } from './cards/today-card';
import { TodayFailed } from './cards/today-failed';
import { PathBody } from './path-body';
import { PathModeSwitch, usePathMode } from './path-mode';
import { stageOf } from './path-model';
import { NoContent } from './stage-frame';

const WIDE_MAX = 1120;
const FILM_COLUMNS = { compact: 1, medium: 2, expanded: 3 };

export function PathScreen() {
  const { journey } = usePalette();
  const windowClass = useWindowClass();
  const overview = useAsync(() => {
    // Not awaited, so the overview is asked for without waiting for it.
    void tellExamAgain();
    return services.path.overview();
  });
  const today = useAsync(loadPlan);
  const filmList = useFilms();
  useRefreshOnFocus(() => {
    for (const load of [overview, today]) load.refresh();
  });
  // Loading and failed films both count as none, which hides the switch and falls back to lessons.
  const films = filmList.status === 'ready' ? filmList.data : [];
  const [mode, setMode] = usePathMode(films.length > 0);

  // Beside a side bar nothing else keeps the page clear of the system's bar.
  const page = { backgroundColor: journey.canvas, safeBottom: windowClass !== 'compact', spacing: 16 };
  const modeSwitch = films.length > 0 ? <PathModeSwitch mode={mode} onChange={setMode} /> : null;
  if (mode === 'films') {
    return (
      <Screen {...page} maxWidth={windowClass === 'compact' ? COLUMN_MAX : WIDE_MAX}>
        {modeSwitch}
        <FilmList items={films} columns={FILM_COLUMNS[windowClass]} />
      </Screen>
    );
  }

  const wide = windowClass === 'expanded';
  const path = overview.status === 'ready' ? overview.data : null;
  // An unknown current stage gives way to the first one. With no stages at all this is undefined,
  // and the page says there is no content.
  const stage = path && (stageOf(path, path.stage) ?? path.stages[0]);
  const reloadToday = () => {
    // Lessons come up where the button was.
    raiseTapShields();
    today.reload();
  };
  const failedCard = today.status === 'error' ? <TodayFailed onRetry={reloadToday} /> : null;
  // Without a path there is no card, not even the failed one, so a single retry is offered at a
  // time.
  const todayCard = path && (today.status === 'ready' ? <TodayCard plan={today.data} /> : failedCard);
  // In a wide window `PathBody` puts the card above the lane, so a footer would show it twice.
  const footer = wide ? null : todayCard;
  const reload = () => {
    overview.reload();
    today.reload();
  };

  // With a stage, the lists inside do the scrolling: React Native can't window a list nested in a
  // scroll view of the same direction. `PathBody` adds the top margin itself then, hence the
  // `topGap` of 0.
  return (
    <Screen
      {...page}
      maxWidth={wide ? WIDE_MAX : COLUMN_MAX}
      scroll={!stage}
      topGap={stage ? 0 : SCREEN_TOP}
      gap={wide ? 0 : 12}
      footer={footer}
    >
      {path && stage ? (
        <PathBody overview={path} stage={stage} wide={wide} modeSwitch={modeSwitch} todayCard={todayCard} />
      ) : (
        <>
          {modeSwitch}
          <PathPending load={{ ...overview, reload }} />
          {path && <NoContent />}
        </>
      )}
    </Screen>
  );
}
