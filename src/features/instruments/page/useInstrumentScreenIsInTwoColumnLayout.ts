import { useContainerDimensions } from '@/core/layout/container';
import { PhoneLayoutWidthThreshold } from '@/core/layout/windowThresholds';

/** Whether the page itself is wide enough, wherever it stands, for the chart and the facts side by side. */
export const useInstrumentScreenIsInTwoColumnLayout = (): boolean => useContainerDimensions().width >= PhoneLayoutWidthThreshold;
