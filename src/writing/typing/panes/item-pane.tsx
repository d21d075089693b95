/*
 * Looks up the pane for the item's mode; `code` and `text` share one, as do `mask` and `real`.
 */
import { CodePane } from './code-pane';
import type { PaneProps } from './pane';
import { PickPane } from './pick-pane';
import { RealPane } from './real-pane';
import { TilesPane } from './tiles-pane';

const PANES = { code: CodePane, text: CodePane, pick: PickPane, tiles: TilesPane, mask: RealPane, real: RealPane };

export function ItemPane(props: PaneProps) {
  const Pane = PANES[props.mode];
  return <Pane {...props} />;
}
