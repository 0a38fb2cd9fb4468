import { notBuilt } from '@/core/util/notBuilt';

type Options = { tab: 'ORDER'; sourceUI: string };

/** The customer picks an instrument, then its ticket opens. */
export const useOpenCfdTradeWithSearch =
  () =>
  (_options: Options): void =>
    notBuilt('picking an instrument for a CFD order');
