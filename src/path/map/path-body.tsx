import { type ReactElement, useEffect, useRef, useState } from 'react';
import { type FlatList, StyleSheet, View } from 'react-native';
import type { PathOverview, PathStage, PathTopic } from '@/services/http/path/path.records';
import { SCREEN_SIDE, SCREEN_TOP } from '@/ui/layout/screen';
import { raiseTapShields } from '@/ui/tap-shield';
import { laneOffset } from './lane/lane-geometry';
import { laneRows, type MapRow, topicRow } from './lane/lane-rows';
import { MapList } from './lane/map-list';
import { focusTopicId, topicsOfStage } from './path-model';
import { StageFoot, StageHead } from './stage-frame';

/** A list knows where its rows lie only when they have been laid out. */
const LAYOUT_MS = 100;

type PathBodyProps = {
  overview: PathOverview;
  stage: PathStage;
  wide: boolean;
  modeSwitch: ReactElement | null;
  todayCard: ReactElement | null;
};

type LayoutProps = PathBodyProps & {
  topics: PathTopic[];
  focus: PathTopic | undefined;
  openedId: string | null;
  onOpen: (topicId: string | null) => void;
};

export function PathBody(props: PathBodyProps) {
  const topics = topicsOfStage(props.overview, props.stage.id);
  const focusId = focusTopicId(topics);
  const [choice, setChoice] = useState({ focusId, openedId: focusId });
  // What the learner opened or closed holds until another topic is the one to do.
  const openedId = choice.focusId === focusId ? choice.openedId : focusId;
  const Layout = props.wide ? TwoColumns : OneColumn;
  const focus = topics.find(({ id }) => id === focusId);
  return (
    <Layout
      {...props}
      topics={topics}
      focus={focus}
      openedId={openedId}
      onOpen={(openedId) => setChoice({ focusId, openedId })}
    />
  );
}

function OneColumn({ overview, stage, modeSwitch, topics, focus, openedId, onOpen }: LayoutProps) {
  const list = useRef<FlatList<MapRow>>(null);
  // Above the opened topic, each is one row.
  const openedRow = topics.findIndex(({ id }) => id === openedId);
  const revealed = useRef(openedRow);
  useEffect(() => {
    if (openedRow === revealed.current) return;
    revealed.current = openedRow;
    // Other rows have come up under the finger.
    raiseTapShields();
    if (openedRow === -1) return;
    // The lane that closed above this topic would have taken it off the screen.
    const toReveal = { index: openedRow, viewOffset: 8 };
    const timer = setTimeout(() => list.current?.scrollToIndex(toReveal), LAYOUT_MS);
    return () => clearTimeout(timer);
  }, [openedRow]);

  return (
    <MapList
      ref={list}
      overview={overview}
      rows={topics.flatMap((topic) => (topic.id === openedId ? laneRows(overview, topic) : topicRow(topic)))}
      headerTopicId={focus?.id}
      onOpen={onOpen}
      onCollapse={() => onOpen(null)}
      head={
        <>
          {modeSwitch}
          <StageHead overview={overview} stage={stage} title={(focus ?? stage).title} />
        </>
      }
      foot={<StageFoot overview={overview} stage={stage} hasTopics={topics.length > 0} indent={laneOffset(1)} />}
      style={styles.toTheEdges}
      contentStyle={styles.margins}
    />
  );
}

function TwoColumns({ overview, stage, modeSwitch, todayCard, topics, focus, openedId, onOpen }: LayoutProps) {
  const shown = topics.find(({ id }) => id === openedId) ?? focus;
  return (
    <View style={styles.page}>
      {modeSwitch}
      <View style={styles.columns}>
        <MapList
          overview={overview}
          rows={topics.map((topic) => topicRow(topic, topic === shown))}
          onOpen={onOpen}
          head={<StageHead overview={overview} stage={stage} title={stage.title} />}
          foot={<StageFoot overview={overview} stage={stage} hasTopics={topics.length > 0} />}
          style={styles.topics}
        />
        <MapList
          key={shown?.id}
          overview={overview}
          rows={shown ? laneRows(overview, shown) : []}
          head={todayCard}
          style={styles.lane}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  // The margins of the page scroll with it.
  toTheEdges: { marginHorizontal: -SCREEN_SIDE, marginBottom: -16 },
  margins: { paddingHorizontal: SCREEN_SIDE, paddingTop: SCREEN_TOP },
  page: { flex: 1, gap: 16, paddingTop: SCREEN_TOP },
  columns: { flex: 1, flexDirection: 'row', gap: 24 },
  topics: { flexGrow: 5, flexBasis: 0 },
  lane: { flexGrow: 6, flexBasis: 0 },
});
