import { ScreenHeaderDefaultTitleText } from '@/core/layout/ScreenHeader';
import type { ScreenProps } from '@/core/layout/screenProps';
import type { PieScreenParams } from '../pieScreen';
import { usePieName } from '../pieStore';

/** The pie may come after its page. */
export const PieScreenTitle = ({ pieId }: ScreenProps<PieScreenParams>) => (
  <ScreenHeaderDefaultTitleText textAlign="center">{usePieName(pieId)}</ScreenHeaderDefaultTitleText>
);
