/*
 * Holds the contents of the flyouts that confirm changes to round-ups: another pie, a pie for a
 * single instrument, or switching off, along with the notice that it is off. They share one layout
 * of picture, texts and buttons. Each reports through close, where true means agreement and no
 * argument means anything else, so the caller should act on true alone.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import type { RoundUpsSettingsType } from '@/core/schemas/roundUps';
import { BottomActions, type BottomActionsProps } from '@/core/ui/BottomActions';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { refuseUnreadPress } from '@/core/ui/components/refuseUnreadPress';
import { CoreView } from '@/core/ui/CoreView';
import { PositiveImage, WarningColorBlueImage } from '@/core/ui/images/outcomeImages';
import { InstrumentAvatar } from '@/features/instruments/InstrumentAvatar';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { PieSize } from '@/features/pies/pieSizes';
import { usePieName } from '@/features/pies/pieStore';
import { RoundUpsActivePieChart } from './pieCharts';
import type { ConfirmActivePieChangeProps, ConfirmSinglePieProps } from './roundUpsFlyouts';

type Close = { close: (answer?: true) => void };

/**
 * A truthy result from the first call ends the expression there, so the flyout stays open and no
 * answer is given. Buttons that agree to something go through here; those that cancel close
 * directly.
 */
const agree = (close: Close['close']) => refuseUnreadPress() || close(true);

/**
 * Whatever isn't named here is passed on to the buttons, so a caller can leave out the secondary
 * one.
 */
const Question = ({
  title,
  subtitle,
  Picture,
  ...actions
}: { title: string; subtitle?: string; Picture: () => React.ReactNode } & BottomActionsProps) => (
  <CoreView>
    <PresentationView ImageComponent={Picture} title={title} subtitle={subtitle} />
    <BottomActions {...actions} />
  </CoreView>
);

const Warning = () => <WarningColorBlueImage forceDimensions={{ width: 140, height: 140 }} />;
const Positive = () => <PositiveImage forceDimensions={{ width: 140, height: 140 }} />;

export function ConfirmActivePieChange({ oldPieId, newTarget, customTargetName, type, close }: ConfirmActivePieChangeProps & Close) {
  const t = useTranslate();
  const oldPie = usePieName(oldPieId);
  // The id is turned into a number only for a target that is a pie. For other targets undefined is
  // passed, and the name has to come from the caller.
  const named = usePieName(newTarget.type === 'PIE' ? Number(newTarget.id) : undefined);
  // An empty custom name counts as none, which is why this is || and not ??. If the pie has no
  // known name either, the text gets an empty string.
  const newPie = customTargetName || (named ?? '');
  // Without a name for the old pie there is nothing to say about a change from one to the other,
  // so the subtitle falls back to the text for switching on, which names only the new pie.
  return (
    <Question
      Picture={() => <RoundUpsActivePieChart pieId={oldPieId} size={PieSize.Medium} />}
      title={t('cards.round-ups.change-pie.title')}
      subtitle={
        oldPie
          ? t('cards.round-ups.change-pie.description', { oldPie, newPie })
          : type === 'SPARE_CHANGE'
            ? t('cards.round-ups.enabled-spare-change.description.no-multiplier', { pie: newPie })
            : t('cards.round-ups.enabled-cashback.description', { pie: newPie })
      }
      primaryButton={{ text: t('cards.round-ups.change-pie.yes'), onPress: () => agree(close), testID: 'confirm-pie-change' }}
      secondaryButton={{ text: t('UIControls.cancel'), onPress: () => close() }}
    />
  );
}

export function ConfirmSingleInstrumentPie({ instrumentTicker, pieName, pieId, close }: ConfirmSinglePieProps & Close) {
  const t = useTranslate();
  // Until the instrument is known, its ticker takes the place of the name. An undefined pieId
  // further down selects the text for a new pie.
  const values = { instrument: useInstrument(instrumentTicker)?.fullName ?? instrumentTicker, pie: pieName };
  return (
    <Question
      Picture={() => <InstrumentAvatar ticker={instrumentTicker} size={80} />}
      title={t('cards.round-ups.single-pie.title', values)}
      subtitle={
        pieId === undefined ? t('cards.round-ups.single-pie.new-description', values) : t('cards.round-ups.single-pie.description', values)
      }
      primaryButton={{ text: t('label.continue'), onPress: () => agree(close), testID: 'confirm-single-pie' }}
    />
  );
}

type TypeProps = FlyoutContentProps<{ type: RoundUpsSettingsType }, true>;

/**
 * The primary button keeps things as they are and the secondary one switches off, the reverse of
 * the other questions here.
 */
export function ConfirmDisableSpareChange({ type, close }: TypeProps) {
  const t = useTranslate();
  const isChange = type === 'SPARE_CHANGE';
  return (
    <Question
      Picture={Warning}
      title={isChange ? t('cards.round-ups.disable-spare-change') : t('cards.round-ups.disable-cashback')}
      subtitle={isChange ? t('cards.round-ups.disable-spare-change.description') : t('cards.round-ups.disable-cashback.description')}
      primaryButton={{ text: t('cards.round-ups.disable-spare-change.no'), onPress: () => close() }}
      secondaryButton={{
        text: t('cards.round-ups.disable-spare-change.yes'),
        // This is the only button here that answers true.
        onPress: () => agree(close),
        testID: 'confirm-disable-round-ups',
      }}
    />
  );
}

/**
 * A notice with nothing to decide, so its button closes without an answer, even though the type
 * would allow one.
 */
export function SpareChangeDisabled({ type, close }: TypeProps) {
  const t = useTranslate();
  return (
    <Question
      Picture={Positive}
      title={type === 'SPARE_CHANGE' ? t('cards.round-ups.disabled-spare-change') : t('cards.round-ups.disabled-cashback')}
      primaryButton={{ text: t('UIControls.close'), onPress: () => close() }}
    />
  );
}
