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

/** Once another topic is the one to do, the map begins anew: at its top stand that name and the check that is due. */
export function PathBody(props: PathBodyProps) {
  const topics = topicsOfStage(props.overview, props.stage.id);
  const focusId = focusTopicId(topics);
  const focus = topics.find(({ id }) => id === focusId);
  return <Topics key={focusId} {...props} topics={topics} focus={focus} />;
}

function Topics(props: Omit<LayoutProps, 'openedId' | 'onOpen'>) {
  const [openedId, setOpenedId] = useState(props.focus?.id ?? null);
  // Other rows have come up under the finger.
  useEffect(raiseTapShields, []);
  const Layout = props.wide ? TwoColumns : OneColumn;
  return <Layout {...props} openedId={openedId} onOpen={setOpenedId} />;
}

function OneColumn({ overview, stage, modeSwitch, topics, focus, openedId, onOpen }: LayoutProps) {
  const list = useRef<FlatList<MapRow>>(null);
  const [toReveal, setToReveal] = useState<{ index: number } | null>(null);
  useEffect(() => {
    if (!toReveal) return;
    const timer = setTimeout(() => list.current?.scrollToIndex({ ...toReveal, viewOffset: 8 }), LAYOUT_MS);
    return () => clearTimeout(timer);
  }, [toReveal]);

  function open(topicId: string | null) {
    // Other rows come up under the finger.
    raiseTapShields();
    onOpen(topicId);
    // The lane that closes above this topic would take it off the screen. Above the opened one, each topic is one row.
    const index = topics.findIndex(({ id }) => id === topicId);
    setToReveal(index === -1 ? null : { index });
  }

  return (
    <MapList
      ref={list}
      overview={overview}
      rows={topics.flatMap((topic) => (topic.id === openedId ? laneRows(overview, topic) : topicRow(topic)))}
      headerTopicId={focus?.id}
      onOpen={open}
      onCollapse={() => open(null)}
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
