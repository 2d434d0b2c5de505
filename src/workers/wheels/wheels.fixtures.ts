/*
 * Resolves one ring wheel and one bar wheel from nearly the same measures, as sample geometries.
 */
import { type ColorWheelMetrics, resolveColorWheelGeometry } from './wheelGeometry';

/** A wheel of the small size level. */
export const ringMetrics: ColorWheelMetrics = {
  renderWidth: 232,
  canvasSize: 216,
  padding: 7,
  hueRingWidth: 18,
  squareSize: 110,
  ringTopOffset: 14,
  layoutStyle: 'ring',
  canvasExtra: 14,
};
const barMetrics: ColorWheelMetrics = {
  ...ringMetrics,
  squareSize: null,
  layoutStyle: 'bar',
};

export const ring = resolveColorWheelGeometry(ringMetrics);
/**
 * Without a square size the canvas size counts: side 216, centerY 108.
 */
export const bar = resolveColorWheelGeometry(barMetrics);
