import { notBuiltScreen } from '@/core/layout/notBuiltScreen';
import type { PieId } from '@/core/schemas/pies';

type Params = { pieId: PieId; sourceUI: string; shouldSelectInitialTab?: boolean };

export const pieScreen = notBuiltScreen<Params>('pie');
