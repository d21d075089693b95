/*
 * Composes the practice tab from entry cards, a segment switch and the pronunciation part. The
 * practice overview is loaded here and refreshed on focus, and it feeds the focus and sound map
 * cards. The entry cards stand outside that load, so they can show while it is pending or has
 * failed.
 */
import { useRouter } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { useAsync, useRefreshOnFocus } from '@/core/use-async';
import { ExamEntryCard } from '@/exam';
import { services } from '@/services';
import { DataPending, PageTitle, Screen, SegmentedControl } from '@/ui';
import { useGuide } from '@/voice/guide/use-guide';
import { CatchSoundEntryCard, NativeEntryCard } from './entry-cards';
import { PracticeLessons } from './practice-lessons';
import { FocusCard, SoundMapCard } from './sound-cards';

const SEGMENTS = ['pronunciation', 'listening', 'vocab'] as const;
/**
 * 'pronunciation' has no route because it is this page. A new segment needs an entry here, or the
 * lookup in onChange won't type-check.
 */
const SEGMENT_ROUTES = { listening: '/listening/dictation', vocab: '/vocab/progress' } as const;

export function PracticeScreen() {
  const { t } = useTranslation();
  const router = useRouter();
  useGuide('practice');
  const overview = useAsync(() => services.practice.overview());
  useRefreshOnFocus(overview.refresh);

  return (
    <Screen spacing={14} safeBottom={false}>
      <PageTitle title={t('tabs.practice')} />
      <ExamEntryCard />
      <NativeEntryCard />
      <CatchSoundEntryCard />
      <SegmentedControl
        options={SEGMENTS.map((value) => ({ value, label: t(`practice.segment.${value}`) }))}
        value="pronunciation"
        onChange={(segment) => {
          // The control's value is fixed, so choosing another segment opens a route and leaves
          // this page's selection as it was. The comparison also narrows the type for the lookup.
          if (segment !== 'pronunciation') router.navigate(SEGMENT_ROUTES[segment]);
        }}
      />
      <DataPending load={overview} layout="cards" />
      {overview.status === 'ready' && (
        <>
          <FocusCard focus={overview.data.focus} />
          <SoundMapCard good={overview.data.mapGood} total={overview.data.mapTotal} />
          <PracticeLessons />
        </>
      )}
    </Screen>
  );
}
