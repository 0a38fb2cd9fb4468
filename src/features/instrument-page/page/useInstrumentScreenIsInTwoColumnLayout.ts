import { useContainerDimensions } from '@/core/layout/container';

/** The facts need 390, the chart with its buttons 350, and both some air. */
const MIN_WIDTH = 800;

/** Whether the page itself is wide enough, wherever it stands, for the chart and the facts side by side. */
export const useInstrumentScreenIsInTwoColumnLayout = (): boolean => useContainerDimensions().width >= MIN_WIDTH;
