/*
 * Registers the flyouts of the round-ups settings: two confirm a change of pie, one confirms
 * switching off, one tells that it is done, and one lets the customer pick a target. Their
 * contents are imported lazily, so registering them doesn't load the components.
 */
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import type { RoundUpsSettingsType } from '@/core/schemas/roundUps';
import { CardsAmplitudeLogger } from '../../card-picture/cardLook';
import type { RoundUpsTarget } from '../../roundUpsEndpoints';

/**
 * Shared by four flyouts; a module is evaluated once, however often it is imported.
 */
const load = () => import('./RoundUpsFlyoutContents');

// Those that confirm answer with true.

export type ConfirmActivePieChangeProps = {
  /**
   * The present pie is given by its id, while the new target may also be an instrument that has no
   * pie yet.
   */
  oldPieId: number;
  newTarget: RoundUpsTarget;
  /** Of the pie that is made for one instrument. */
  customTargetName?: string;
  type: RoundUpsSettingsType;
};
export const roundUpsConfirmActivePieChangeFlyout = registerFlyout<ConfirmActivePieChangeProps, true>({
  id: 'roundUpsConfirmActivePieChange',
  content: lazy(() => load().then((module) => module.ConfirmActivePieChange)),
});

export type ConfirmSinglePieProps = {
  type: RoundUpsSettingsType;
  instrumentTicker: string;
  pieName: string;
  /** Absent until there is such a pie. */
  pieId?: number;
};
export const roundUpsConfirmSingleInstrumentPieFlyout = registerFlyout<ConfirmSinglePieProps, true>({
  id: 'roundUpsConfirmSingleInstrumentPie',
  header: {},
  content: lazy(() => load().then((module) => module.ConfirmSingleInstrumentPie)),
});

export const confirmDisableSpareChangeFlyout = registerFlyout<{ type: RoundUpsSettingsType }, true>({
  id: 'confirmDisableSpareChange',
  content: lazy(() => load().then((module) => module.ConfirmDisableSpareChange)),
});

/**
 * Has no answer type, as it only informs.
 */
export const spareChangeDisabledFlyout = registerFlyout<{ type: RoundUpsSettingsType }>({
  id: 'spareChangeDisabled',
  content: lazy(() => load().then((module) => module.SpareChangeDisabled)),
});

/**
 * The choice is handed over through onSelect and isn't the flyout's answer, unlike with those that
 * confirm.
 */
export type SelectTargetProps = { type: RoundUpsSettingsType; onSelect: (target: RoundUpsTarget) => void };
export const roundUpsSelectTargetFlyout = registerFlyout<SelectTargetProps>({
  id: 'roundUpsSelectTarget',
  header: { getTitle: (translate) => translate('cards.round-ups.settings.where-to-invest') },
  content: lazy(() => import('./RoundUpsSelectPieFlyoutContent').then((module) => module.RoundUpsSelectPieFlyoutContent)),
  // The type goes along so that the two kinds can be told apart in the events.
  onDidOpen: ({ type }) => CardsAmplitudeLogger.logEvent('cards-round-ups-select-target-flyout-opened', { type }),
});
