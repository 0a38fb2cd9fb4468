/*
 * Shows a promotion plug with a fixed id, and nothing at all for an instrument that is view-only.
 */
import type { ComponentProps } from 'react';
import { Plug } from '@/features/promotions/Plug';
import type { Instrument } from '../instrument';
import { useIsInstrumentViewOnly } from '../viewOnly';

/**
 * The id is left out of the props because the component sets it itself.
 */
type Props = Omit<ComponentProps<typeof Plug>, 'id'> & { instrument: Instrument };

/** What is offered to those who can trade it. */
export const TradableInstrumentPlug = ({ instrument, ...props }: Props) =>
  useIsInstrumentViewOnly(instrument) ? null : <Plug id="tradable-instrument-header" {...props} />;
