/*
 * Plain drawing data for the pictures that go with exam tasks: two maps and one diagram. Shapes
 * and labels share one coordinate space given by size, with y growing downwards, so north is
 * towards y 0. Questions and answer keys elsewhere refer to places here by label id, so a renamed
 * or moved label changes what the right answer is.
 */
import type { ExamFigure } from '../../../http/exam/exam-figure.records';

/**
 * A, B and C sit in the middle of their rectangles: A at 75, 60 is the centre of x 30 to 120 and y
 * 30 to 90. The path stops at y 160, the lower edge of the pond (130 + 30).
 */
export const MAP_FIGURE: ExamFigure = {
  kind: 'map',
  size: [400, 300],
  north: 0,
  title: 'Willow Lane Garden',
  alt: 'A path leads north from the main gate to a pond. Six places around it are marked A to F.',
  shapes: [
    { kind: 'rect', x: 10, y: 10, w: 380, h: 280, role: 'area' },
    {
      kind: 'road',
      points: [
        [200, 290],
        [200, 160],
      ],
      text: 'Main path',
    },
    { kind: 'ellipse', cx: 200, cy: 130, rx: 50, ry: 30, role: 'water', text: 'Pond' },
    { kind: 'rect', x: 30, y: 30, w: 90, h: 60, role: 'building' },
    { kind: 'rect', x: 280, y: 30, w: 90, h: 60, role: 'building' },
    { kind: 'rect', x: 30, y: 200, w: 90, h: 60, role: 'green' },
    { kind: 'door', x: 200, y: 290 },
  ],
  labels: [
    { id: 'gate', x: 200, y: 280, text: 'Main gate' },
    { id: 'A', x: 75, y: 60 },
    { id: 'B', x: 325, y: 60 },
    { id: 'C', x: 75, y: 230 },
    { id: 'D', x: 300, y: 230 },
    { id: 'E', x: 200, y: 60 },
    { id: 'F', x: 120, y: 140 },
  ],
};

/**
 * The labels carry ids but no text, and alt speaks of parts without naming them, because their
 * names are what the learner has to write.
 */
export const DIAGRAM_FIGURE: ExamFigure = {
  kind: 'diagram',
  size: [400, 240],
  alt: 'Rain runs off a roof, along a first part, down through a small second part and into a large third part.',
  shapes: [
    { kind: 'rect', x: 40, y: 20, w: 200, h: 30, role: 'box', text: 'Roof' },
    {
      kind: 'arrow',
      points: [
        [240, 50],
        [300, 50],
        [300, 110],
      ],
    },
    { kind: 'rect', x: 270, y: 110, w: 60, h: 30, role: 'box' },
    {
      kind: 'arrow',
      points: [
        [300, 140],
        [300, 160],
      ],
    },
    { kind: 'rect', x: 250, y: 160, w: 100, h: 70, role: 'box' },
  ],
  labels: [
    { id: 'l1', x: 270, y: 40 },
    { id: 'l2', x: 300, y: 125 },
    { id: 'l3', x: 300, y: 195 },
  ],
};

/**
 * Two panels in one drawing: the right one repeats the left one 200 units further on, so the lake
 * moves from cx 140 to 340. Keep that offset when adding a shape to both.
 */
export const WRITING_MAP_FIGURE: ExamFigure = {
  kind: 'map',
  size: [400, 200],
  north: 0,
  alt: 'Now the park has a car park and a lake. Next year a playground replaces the car park, and a cafe stands north of the lake.',
  shapes: [
    { kind: 'rect', x: 10, y: 10, w: 180, h: 180, role: 'area', text: 'Now' },
    { kind: 'rect', x: 20, y: 30, w: 70, h: 50, role: 'box', text: 'Car park' },
    { kind: 'ellipse', cx: 140, cy: 120, rx: 40, ry: 30, role: 'water', text: 'Lake' },
    { kind: 'rect', x: 210, y: 10, w: 180, h: 180, role: 'area', text: 'Next year' },
    { kind: 'rect', x: 220, y: 30, w: 70, h: 50, role: 'green', text: 'Playground' },
    { kind: 'ellipse', cx: 340, cy: 120, rx: 40, ry: 30, role: 'water', text: 'Lake' },
    { kind: 'rect', x: 300, y: 40, w: 50, h: 30, role: 'building', text: 'Cafe' },
  ],
  labels: [
    { id: 'now', x: 100, y: 185, text: 'Now' },
    { id: 'plan', x: 300, y: 185, text: 'Next year' },
  ],
};
