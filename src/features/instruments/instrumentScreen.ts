import { notBuiltScreen } from '@/core/layout/notBuiltScreen';

export const instrumentScreen = notBuiltScreen<{
  mode: 'trading';
  ticker: string;
  sourceUI: string;
  shouldShowEnjoyingTheApp?: boolean;
}>('instrument');
