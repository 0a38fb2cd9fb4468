/*
 * Puts a promotion with a fixed id on the page and passes the remaining props, such as margins, on
 * to Plug; a view-only instrument gets nothing.
 */
import type { ComponentProps } from 'react';
import type { Instrument } from '@/features/instruments/instrument';
import { useIsInstrumentViewOnly } from '@/features/instruments/viewOnly';
import { Plug } from '@/features/promotions/Plug';

type Props = Omit<ComponentProps<typeof Plug>, 'id'> & { instrument: Instrument };

/** What is offered to those who can trade it. */
export const TradableInstrumentPlug = ({ instrument, ...props }: Props) =>
  useIsInstrumentViewOnly(instrument) ? null : <Plug id="tradable-instrument-header" {...props} />;
