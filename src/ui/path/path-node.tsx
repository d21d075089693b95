/*
 * Draws one stop of the learning map: a disc in a fixed square with its texts beside it, the whole
 * row being the target of a press. The state goes down to the disc, where a lookup turns it into
 * colours and a glyph, and it also decides whether the texts stand bare or in a callout with the
 * children. The side mirrors the row, so a node can stand at either edge with the same markup.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Icon, type IconName } from '../icon';
import { spoken } from '../spoken';
import { Text } from '../text';
import { type Palette, radii, usePalette } from '../theme';

/** Side of the square in which a node is centred: the map draws its trail from the middle of one to the next. */
export const PATH_NODE_SLOT = 64;

export type PathNodeState = 'done' | 'current' | 'next' | 'locked';

type PathNodeProps = {
  state: PathNodeState;
  label: string;
  caption?: string;
  onPress?: () => void;
  kind?: 'unit' | 'checkpoint';
  /** The edge of the row at which the node stands. */
  side?: 'start' | 'end';
  /** Shown under the texts of the current node only. */
  children?: ReactNode;
  /** What the children say, for a screen reader. */
  hint?: string;
};

export function PathNode({
  state,
  label,
  caption,
  onPress,
  kind = 'unit',
  side = 'start',
  children,
  hint,
}: PathNodeProps) {
  const { journey } = usePalette();
  const isCurrent = state === 'current';
  const isAtStart = side === 'start';
  // Beside the node the lines end at it; in the callout they read as in any card.
  const textAlign = isAtStart || isCurrent ? 'auto' : 'right';
  // Built once for both places below, so the bare texts and the callout share their content.
  const texts = (
    <>
      <Text
        variant={isCurrent ? 'bodyS' : 'small'}
        weight="bold"
        style={{ textAlign, color: state === 'locked' ? journey.muted : journey.ink }}
      >
        {label}
      </Text>
      {caption ? (
        <Text variant="micro" weight="medium" style={{ textAlign, color: journey.muted }}>
          {caption}
        </Text>
      ) : null}
    </>
  );

  // A missing `onPress` is what disables a node, not its state: a locked node with a handler can
  // still be pressed, and the caller decides what that does.
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={spoken(label, caption)}
      accessibilityHint={hint}
      accessibilityState={{ selected: isCurrent }}
      disabled={!onPress}
      onPress={() => onPress?.()}
      style={[styles.row, { flexDirection: isAtStart ? 'row' : 'row-reverse' }]}
    >
      {({ pressed }) => (
        <>
          <View style={styles.slot}>
            <Disc state={state} isCheckpoint={kind === 'checkpoint'} isPressed={pressed} />
          </View>
          <View style={[styles.side, { alignItems: isAtStart ? 'flex-start' : 'flex-end' }]}>
            {isCurrent ? (
              <View style={[styles.ledge, { backgroundColor: journey.line }]}>
                <View style={[styles.callout, { borderColor: journey.line, backgroundColor: journey.card }]}>
                  {texts}
                  {children}
                </View>
              </View>
            ) : (
              texts
            )}
          </View>
        </>
      )}
    </Pressable>
  );
}

/**
 * Two shapes of one size lie on each other. The lower one is shifted down by `depth`, so a strip
 * of it shows under the face as its edge.
 */
function Disc({ state, isCheckpoint, isPressed }: { state: PathNodeState; isCheckpoint: boolean; isPressed: boolean }) {
  const palette = usePalette();
  const isCurrent = state === 'current';
  const look = lookOf(palette, state, isCheckpoint);
  // The state is asked first, so a current checkpoint is 54 wide and not 46. With its depth of 5
  // it is 59 high and fits the slot of 64.
  const size = isCurrent ? 54 : isCheckpoint ? 46 : 44;
  const depth = isCurrent ? 5 : 4;
  // A checkpoint has rounded corners until it is done. Then it turns into a circle like a unit,
  // with a radius of 46 / 2 = 23.
  const shape = {
    width: size,
    height: size,
    borderRadius: isCheckpoint && state !== 'done' ? radii.lg : size / 2,
  };

  // The halo has no offsets, so the slot centres it, and it comes first so that the disc covers
  // it. A press moves the face down by `depth - 1`, 4 for the current node and 3 for others, which
  // leaves a strip of 1 in view.
  return (
    <>
      {isCurrent && (
        <View
          style={[
            styles.halo,
            {
              width: size + 10,
              height: size + depth + 10,
              borderRadius: (size + 10) / 2,
              backgroundColor: palette.colors.primarySoft,
            },
          ]}
        />
      )}
      <View style={{ width: size, height: size + depth }}>
        <View style={[styles.layer, shape, { top: depth, backgroundColor: look.edge }]} />
        <View
          style={[
            styles.layer,
            styles.face,
            shape,
            { top: isPressed ? depth - 1 : 0, backgroundColor: look.face },
            look.border !== undefined && { borderWidth: 2, borderColor: look.border },
          ]}
        >
          <Icon
            name={look.glyph}
            size={isCurrent ? 24 : 18}
            color={look.ink}
            strokeWidth={state === 'done' ? 3 : undefined}
          />
        </View>
      </View>
    </>
  );
}

/**
 * `border` is set for the next and locked units alone. Without it the face has no outline.
 */
type Look = { face: string; edge: string; ink: string; glyph: IconName; border?: string };

/**
 * The order matters. Done comes before the checkpoint, so a finished checkpoint shows the check.
 * The checkpoint comes before current, so a current one keeps its flag and stands out by its size
 * and halo.
 */
function lookOf({ colors, journey }: Palette, state: PathNodeState, isCheckpoint: boolean): Look {
  if (state === 'done') {
    return { face: journey.done, edge: journey.doneShadow, ink: colors.onPrimary, glyph: 'check' };
  }
  if (isCheckpoint) {
    return { face: journey.flagBg, edge: journey.flagShadow, ink: journey.flagFg, glyph: 'flag' };
  }
  if (state === 'current') {
    return { face: colors.primary, edge: journey.nodeShadow, ink: colors.onPrimary, glyph: 'play' };
  }
  // What is left is a unit that is next or locked. Its ring colour serves as both edge and border,
  // around a face in the colour of the card.
  const [ring, ink, glyph]: [string, string, IconName] =
    state === 'next' ? [colors.primaryHalo, colors.primaryInk, 'play'] : [journey.line, journey.muted, 'lock'];
  return { face: journey.card, edge: ring, ink, glyph, border: ring };
}

/**
 * The row can grow with its texts, but the slot keeps its size, so the disc stays in the middle of
 * the row.
 */
const styles = StyleSheet.create({
  row: { minHeight: PATH_NODE_SLOT, alignItems: 'center', gap: 10 },
  slot: { width: PATH_NODE_SLOT, height: PATH_NODE_SLOT, alignItems: 'center', justifyContent: 'center' },
  side: { flex: 1, minWidth: 0, gap: 1 },
  ledge: { maxWidth: '100%', paddingBottom: 3, borderRadius: radii.lg },
  callout: { gap: 3, paddingHorizontal: 12, paddingVertical: 9, borderRadius: radii.lg, borderWidth: 1.5 },
  halo: { position: 'absolute' },
  layer: { position: 'absolute', start: 0 },
  face: { alignItems: 'center', justifyContent: 'center' },
});
