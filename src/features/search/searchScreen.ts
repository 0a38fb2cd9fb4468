import { notBuiltScreen } from '@/core/layout/notBuiltScreen';

type Params = {
  mode: 'select-instrument';
  sourceUI: string;
  disableSelectViewOnlyInstrument: boolean;
  folderNavigationHistory: readonly never[];
  onInstrumentPress: (ticker: string) => void;
};

export const searchScreen = notBuiltScreen<Params>('search');
