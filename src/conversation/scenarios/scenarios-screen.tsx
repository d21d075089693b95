/*
 * Lets the learner choose a conversation: scenarios by level, with their own ones below, or topics
 * for free talk. The screen holds the mode, the level and the loaded list, and the parts under it
 * get what they need as props. Scenarios and topics are drawn with the same card and go through
 * one function that builds the link. The topics are loaded by their own component, so they aren't
 * asked for until free talk is chosen.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useRemoteConfig } from '@/core/remote-config';
import { getSelfReport } from '@/core/storage';
import { useAsync, useRefreshOnFocus } from '@/core/use-async';
import { LEARNER_LEVELS, type LearnerLevel, services } from '@/services';
import type { ScenarioList } from '@/services/http/conversation/scenarios.records';
import { type ConversationPlace, conversationHref } from '@/shell/navigation/conversation-links';
import { Banner, ChoiceChips, DataPending, PageTitle, Screen, SegmentedControl, Text } from '@/ui';
import { useGuide } from '@/voice/guide/use-guide';
import { CustomSection } from './custom-section';
import { ScenarioCard } from './scenario-card';

/**
 * The order here is the order of the segments, and each value is also the end of a translation
 * key.
 */
const MODES = ['scenario', 'free'] as const;

/**
 * A self-report of 2 or more starts at level 2; a lower one, or none, at 0.
 */
const firstLevel = (): LearnerLevel => ((getSelfReport() ?? 0) >= 2 ? 2 : 0);
const open = (place: ConversationPlace) => router.navigate(conversationHref(place));

/** The conversation tab: what to talk about. */
export function ScenariosScreen() {
  const { t } = useTranslation();
  const { flags } = useRemoteConfig();
  const [mode, setMode] = useState<(typeof MODES)[number]>('scenario');
  // Handed over as a function, so the stored report is read for the first render only. A level
  // picked later lives in this state and isn't stored here.
  const [level, setLevel] = useState(firstLevel);
  // Loaded here and not in the scenarios part, so the list outlives a switch to free talk and
  // back.
  const list = useAsync(() => services.scenarios.list());
  // A conversation may have unlocked a floor.
  useRefreshOnFocus(list.reload);
  useGuide('scenarios');

  // The learner's own scenarios stand outside the check of the list, and so stay in reach while it
  // loads or has failed.
  return (
    <Screen spacing={16} safeBottom={false}>
      <PageTitle title={t('scenarios.title')} />
      <SegmentedControl
        options={MODES.map((value) => ({ value, label: t(`scenarios.modes.${value}`) }))}
        value={mode}
        onChange={setMode}
      />
      {!flags.conversation && <Banner variant="warn" message={t('conversation.paused')} />}
      {mode === 'free' ? (
        <TopicList />
      ) : (
        <>
          <LevelPicker level={level} onChange={setLevel} />
          {list.status === 'ready' ? <Scenarios list={list.data} level={level} /> : <DataPending load={list} />}
          <CustomSection />
        </>
      )}
    </Screen>
  );
}

/**
 * The heading also labels the group of chips, so a screen reader can tell what the choice is
 * about.
 */
function LevelPicker({ level, onChange }: { level: LearnerLevel; onChange: (level: LearnerLevel) => void }) {
  const { t } = useTranslation();
  const title = t('scenarios.levelTitle');
  const options = LEARNER_LEVELS.map((n) => ({
    value: n,
    text: t('scenarios.levelItem', { n, name: t(`scenarios.level.${n}`) }),
  }));
  return (
    <View style={styles.levels}>
      <Text variant="overline" tone="muted" accessibilityRole="header">
        {title}
      </Text>
      <ChoiceChips twoToALine label={title} options={options} value={level} onPick={onChange} />
    </View>
  );
}

/**
 * Another level only filters the list that is already loaded; nothing is requested again.
 */
function Scenarios({ list: { scenarios, recommendedId }, level }: { list: ScenarioList; level: LearnerLevel }) {
  const { t } = useTranslation();
  const ofLevel = scenarios.filter((scenario) => scenario.level === level);
  if (ofLevel.length === 0) return <Text tone="muted">{t('scenarios.empty')}</Text>;
  // The recommended scenario moves to the front and the others keep the gateway's order. If it
  // belongs to another level, the first part is empty and no card is featured.
  const ordered = [
    ...ofLevel.filter(({ id }) => id === recommendedId),
    ...ofLevel.filter(({ id }) => id !== recommendedId),
  ];
  return ordered.map((scenario) => (
    <ScenarioCard
      key={scenario.id}
      scenario={scenario}
      featured={scenario.id === recommendedId}
      onPress={(floor) => open({ scenarioId: scenario.id, floor })}
    />
  ));
}

/**
 * A topic opens in free mode and without a floor: the callback ignores the one that the card may
 * send.
 */
function TopicList() {
  const { t } = useTranslation();
  const topics = useAsync(() => services.scenarios.topics());
  if (topics.status !== 'ready') return <DataPending load={topics} />;
  return (
    <>
      <Text variant="bodyS" tone="muted">
        {t(topics.data.length > 0 ? 'scenarios.freeIntro' : 'scenarios.freeEmpty')}
      </Text>
      {topics.data.map((topic) => (
        <ScenarioCard key={topic.id} scenario={topic} onPress={() => open({ scenarioId: topic.id, mode: 'free' })} />
      ))}
    </>
  );
}

const styles = StyleSheet.create({ levels: { gap: 8 } });
