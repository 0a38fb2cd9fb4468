/*
 * Runs the forms that switch round-up investing on, change it or switch it off, for spare change
 * and for cashback. The saved settings are loaded first, then a thin component for each type
 * passes its values to the shared SettingsForm; spare change adds a multiplier and a monthly
 * limit. Choices live in local state, where undefined means that the customer hasn't touched the
 * field, and this difference is kept right up to the save. Submitting is a chain of checks and
 * confirmations that may each end it, followed by the save and a success screen that replaces the
 * form. Switching off goes its own way, with its own question and request.
 */
import { type ReactNode, useRef, useState } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { ask } from '@/core/layout/flyouts/registerFlyout';
import { useBoundScreenOpener } from '@/core/layout/layoutContexts';
import type { ScreenProps } from '@/core/layout/screenProps';
import type { RoundUpsSettingsType } from '@/core/schemas/roundUps';
import { useShakeableRef } from '@/core/ui/animations/Shakeable';
import { selectableList } from '@/core/ui/components/selectableListFlyout';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { ListItem } from '@/core/ui/ListItem';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { uniq } from '@/core/util/collections';
import { useBusy, useIsMounted, useOneAtATime } from '@/core/util/hooks';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { ensureAccountHasUnrestrictedTrading } from '@/features/account-setup/ensureAccountHasUnrestrictedTrading';
import { acknowledgePieRisks } from '@/features/pies/confirmPieActionConsents';
import { useFetchAllPies, usePieStatus } from '@/features/pies/fetchPies';
import { extractPieSlicesTickers } from '@/features/pies/pieFacts';
import { getPie } from '@/features/pies/pieStore';
import {
  type RoundUpsSettings,
  type RoundUpsTarget,
  type RoundUpsTerms,
  useEditRoundUpsSettings,
  useGetEstimatedEarnings,
  useGetRoundUpsSettings,
  useGetRoundUpsTerms,
} from '../../roundUpsEndpoints';
import { getRoundUpsCurrency } from './loadRoundUpsTerms';
import { confirmDisableSpareChangeFlyout, spareChangeDisabledFlyout } from './roundUpsFlyouts';
import { type SettingsParams, cashbackInvestingSuccessScreen, spareChangeInvestingSuccessScreen } from './roundUpsScreens';
import { confirmActivePieChange, isRoundUpsTargetChanged } from './roundUpsTarget';
import { RoundUpsTargetSection } from './RoundUpsTargetSection';
import {
  SpareChangeInvestingBreakdownSection,
  SpareChangeInvestingMultiplierSection,
  useSpareChangeDescriptionText,
} from './spareChangeExplanation';
import { useConfirmSingleInstrumentPie } from './useConfirmSingleInstrumentPie';
import { useRoundUpsTermsGate } from './useRoundUpsTermsGate';
import { useSaveRoundUpsSettings } from './useSaveRoundUpsSettings';

type Props = ScreenProps<SettingsParams>;

/** A form only for settings that are known: those that are there are never made again. */
function WithSettings({ type, children }: { type: RoundUpsSettingsType; children: (settings: RoundUpsSettings | null) => ReactNode }) {
  // Data wins over an error, so a failed refresh doesn't take the form away. The children get null
  // when the answer has arrived but holds nothing of this type, which is different from not
  // knowing yet.
  const { data, error, isLoading, refresh } = useGetRoundUpsSettings({});
  if (data) return children(data.find((settings) => settings.type === type) ?? null);
  return error ? <Retry onRetry={refresh} isLoading={isLoading} /> : <Loader />;
}

export const SpareChangeInvestingSettingsScreenContent = (props: Props) => (
  <WithSettings type="SPARE_CHANGE">{(settings) => <SpareChangeSettings {...props} settings={settings} />}</WithSettings>
);
export const CashbackInvestingSettingsScreenContent = (props: Props) => (
  <WithSettings type="CASHBACK">{(settings) => <CashbackSettings {...props} settings={settings} />}</WithSettings>
);

/**
 * Null settings mean that this type was never set up. Settings that exist but aren't enabled are a
 * separate case, though the form enters 'enable' mode for both.
 */
type FormProps = Props & { settings: RoundUpsSettings | null };

/**
 * Passes no multiplier and no limit, so both reach the save as undefined.
 */
const CashbackSettings = (props: FormProps) => (
  <SettingsForm {...props} type="CASHBACK" description={useTranslate()('cards.round-ups.invest-cashback.description')} />
);

/**
 * Keeps what is shown apart from what is submitted: the sections show a value for each field,
 * while the form may be given undefined for fields that weren't touched.
 */
function SpareChangeSettings({ settings, ...props }: FormProps) {
  const query = { currencyCode: getRoundUpsCurrency() };
  const { data: terms, error, isLoading, refresh } = useGetRoundUpsTerms({ query });
  const { data: earnings } = useGetEstimatedEarnings({ query });
  const [chosenMultiplier, setMultiplier] = useState<number>();
  // Three states: undefined is untouched, null is a deliberate choice of no limit, and a number is
  // an amount.
  const [chosenLimit, setLimit] = useState<number | null>();
  // The customer's pick comes first, then the saved value, then 1. Saved 3 and nothing picked
  // gives 3; nothing saved either gives 1.
  const multiplier = chosenMultiplier ?? settings?.multiplier ?? 1;
  // Called before the early return below, since hooks must run in the same order on each render.
  // That is why it needs a fallback of 1 while the terms are still missing.
  const description = useSpareChangeDescriptionText({
    roundingNearestMultiple: terms?.roundingNearestMultiple ?? 1,
    currency: query.currencyCode,
  });
  // The form can't be drawn without terms, which supply the multipliers and the bounds of the
  // limit. The estimated earnings aren't waited for and are passed as null until they are there.
  if (!terms) return error ? <Retry onRetry={refresh} isLoading={isLoading} /> : <Loader />;
  // Saved settings without a limitAmount mean no limit, not the default. The default of the terms
  // applies only where there are no settings at all.
  const knownLimit = settings ? (settings.limitAmount ?? null) : terms.monthlyLimitDefault;
  // Compared with undefined on purpose: with ?? a chosen null, meaning no limit, would fall back
  // to the known limit and the choice would be lost.
  const monthlyLimit = chosenLimit === undefined ? knownLimit : chosenLimit;
  // What the customer leaves alone stays as it is: another device may have changed it unheard.
  const input = settings?.enabled ? { multiplier: chosenMultiplier, limit: chosenLimit } : { multiplier, limit: monthlyLimit };
  // Say the settings are on with multiplier 2 and limit 100, and only the multiplier is changed to
  // 5: the form gets 5 and an undefined limit, while the screen goes on showing 100. When
  // switching on, both shown values are passed, defaults included.
  return (
    <SettingsForm {...props} {...input} type="SPARE_CHANGE" settings={settings} description={description}>
      <SpareChangeInvestingMultiplierSection
        availableMultipliers={terms.availableMultipliers}
        selectedMultiplier={multiplier}
        onSelectedMultiplierChange={setMultiplier}
        estimatedEarnings={earnings?.estimatedEarnings ?? null}
      />
      <SpareChangeInvestingBreakdownSection roundUpsTerms={terms} multiplier={multiplier} />
      <MonthlyLimit terms={terms} value={monthlyLimit} onChange={setLimit} />
    </SettingsForm>
  );
}

/**
 * List ids are strings, and this one can't be the text of a number, so it never clashes with an
 * amount.
 */
const NO_LIMIT = 'none';
/**
 * Candidates only; those not strictly between the minimum and maximum of the terms are dropped.
 */
const steps = [10, 25, 50, 100, 250, 500, 1000];

function MonthlyLimit({
  terms,
  value,
  onChange,
}: {
  terms: RoundUpsTerms;
  value: number | null;
  onChange: (limit: number | null) => void;
}) {
  const t = useTranslate();
  const format = useAccountCurrencyFormatter('monetary-precision');
  const { monthlyLimitMin: min, monthlyLimitMax: max, monthlyLimitDefault } = terms;
  const write = (limit: number) => t('cards.round-ups.settings.a-month', { amount: format(limit) });
  // The present value is added so that an amount outside the usual steps can still be shown as
  // selected. With minimum 20, maximum 300, default 100 and value 75 this collects 20, 25, 50,
  // 100, 250, 100, 300, 75; uniq drops the second 100, and sorting below gives 20, 25, 50, 75,
  // 100, 250, 300.
  const limits = uniq([
    min,
    ...steps.filter((step) => step > min && step < max),
    monthlyLimitDefault,
    max,
    ...(value === null ? [] : [value]),
  ]);
  const noLimit = t('cards.round-ups.settings.no-limit');
  // Amounts are sorted with a numeric comparison, because the default one compares text and would
  // put 100 before 25. The entry for no limit is added after sorting and so stays last.
  const choose = selectableList.useOpen(() => ({
    title: t('cards.round-ups.settings.at-most'),
    items: [
      ...limits.toSorted((a, b) => a - b).map((limit) => ({ id: String(limit), title: write(limit) })),
      { id: NO_LIMIT, title: noLimit },
    ],
    initialSelectedItemId: value === null ? NO_LIMIT : String(value),
    insertInitialSelectedItemAtTop: false,
    // Turns the id back into a value: 'none' becomes null and '250' becomes 250.
    onItemSelect: (id: string) => onChange(id === NO_LIMIT ? null : Number(id)),
  }));
  return (
    <CoreView marginHorizontal={-DefaultScrollViewPadding}>
      <ListItem.DownArrow
        title={t('cards.round-ups.settings.at-most')}
        rightText={value === null ? noLimit : write(value)}
        onPress={choose}
        testID="round-ups-monthly-limit"
      />
    </CoreView>
  );
}

/**
 * For multiplier and limit, undefined says that the customer made no choice; a null limit is a
 * real value and says that there is none.
 */
type SettingsFormProps = FormProps & {
  type: RoundUpsSettingsType;
  description: string;
  multiplier?: number;
  limit?: number | null;
  children?: ReactNode;
};

/**
 * The body of both settings screens. The type decides the wording, the terms and the success
 * screen; the mode decides which checks come before the save.
 */
function SettingsForm({ type, settings, selectedTarget, description, multiplier, limit, children, navigation }: SettingsFormProps) {
  const t = useTranslate();
  // True for the spare-change type. It says nothing about editing, which is what mode holds.
  const isChange = type === 'SPARE_CHANGE';
  // Settings that were switched off count as 'enable' again, so they pass through the trading
  // check and the terms gate like new ones.
  const mode = settings?.enabled ? 'edit' : 'enable';
  // Starts with the target that the screen was opened with, which therefore counts as chosen.
  // Undefined means that the saved target was left alone, and the save relies on that.
  const [chosen, setTarget] = useState<RoundUpsTarget | undefined>(selectedTarget);
  // What the target is called.
  useFetchAllPies();
  // Into a pie that has been deleted nothing can go.
  const hasPie = usePieStatus(settings?.pieId) !== 'gone';
  // A choice wins over the saved pie. Saved settings carry a pieId, so pie 42 is shown as { type:
  // 'PIE', id: '42' }. If that pie is gone and nothing is chosen there is no target, and a new one
  // has to be picked before saving.
  const target = chosen ?? (settings && hasPie ? ({ type: 'PIE', id: String(settings.pieId) } as const) : undefined);
  const scrollView = useRef<ScrollViewInstance>(null);
  const shakeable = useShakeableRef();
  const gate = useRoundUpsTermsGate(type);
  const singlePie = useConfirmSingleInstrumentPie({ target, type });
  const save = useSaveRoundUpsSettings({ mode, type, oldSettings: settings });
  const { execute: edit, isLoading: isSwitchingOff } = useEditRoundUpsSettings();

  const openSpareChangeSuccess = useBoundScreenOpener(spareChangeInvestingSuccessScreen.open);
  const openCashbackSuccess = useBoundScreenOpener(cashbackInvestingSuccessScreen.open);
  const isMounted = useIsMounted();
  // The steps run one after another and each may end the attempt before anything is saved. Trading
  // and terms come first and only when enabling, then the single-instrument and active-pie
  // questions, then the risks, and last the save.
  const [isSubmitting, submit] = useBusy(async () => {
    // Without a target the button is faded but still answers a press, by shaking the target
    // section.
    if (!target) return shakeable.current?.shake('choice');
    // Taken before the first await, so that the later comparison is with the session in which the
    // button was pressed.
    const session = getSessionStamp();
    if (mode === 'enable' && !(await ensureAccountHasUnrestrictedTrading())) return;
    // When editing there is no gate result, and undefined passes the next line; only a result that
    // isn't ok stops here.
    const terms = mode === 'enable' ? await gate.execute() : undefined;
    if (terms && !terms.ok) return;
    const pie = await singlePie.execute();
    if (!pie.ok) return;
    const change = await confirmActivePieChange({
      roundUpsSettings: settings,
      selectedSingleInstrumentPie: pie.data,
      newTarget: target,
      type,
    });
    // The questions above can stay open for long. This tells whether the same session is still
    // current and the form still mounted, and it is handed on to the risk step to be asked there
    // as well.
    const isWanted = () => isCurrentSession(session) && isMounted();
    if (!change.ok || !isWanted()) return;
    // An instrument stands for itself; for a pie the tickers of its slices are read from the store
    // at this moment.
    const tickers = target.type === 'INSTRUMENT' ? [target.id] : extractPieSlicesTickers(getPie(Number(target.id)));
    // Risks are acknowledged when enabling or when the target differs from the saved one, so
    // saving just another monthly limit doesn't ask again.
    const isNew = mode === 'enable' || isRoundUpsTargetChanged(target, settings);
    if (isNew && !(await acknowledgePieRisks(tickers, isWanted))) return;
    // When editing, chosen is passed and not target: an untouched pie goes as undefined, not as a
    // fresh choice of the pie on screen. Enabling needs the full target.
    const saved = await save.execute({ target: mode === 'enable' ? target : chosen, multiplier, limit });
    if (!saved) return;
    // The success screen is fed from the save's answer. An instrument target carries no pie id,
    // and the multiplier passed in may have been undefined.
    const { pieId } = saved;
    if (isChange) await openSpareChangeSuccess({ pieId, mode, multiplier: saved.multiplier }, { behaviour: 'replace-all' });
    else await openCashbackSuccess({ pieId, mode }, { behaviour: 'replace-all' });
  });

  // Asks first and does nothing if the customer declines or there are no settings to switch off.
  const switchOff = useOneAtATime(async () => {
    if (!settings || !(await ask(confirmDisableSpareChangeFlyout, { type }))) return;
    const result = await edit({ path: { id: settings.id }, body: { enabled: false } });
    if (!result.ok) {
      // After a failed request the settings are read anew, with nothing cached accepted. If this
      // id is now listed as not enabled, the flow goes on as after a success. If it is still on,
      // isn't listed or the reading fails too, the first error is handled and the screen stays.
      const current = await useGetRoundUpsSettings.execute({}, { staleAfterMs: 0 });
      // Its answer was lost, not what it did.
      const isOff = current.ok && current.data.some(({ id, enabled }) => id === settings.id && !enabled);
      if (!isOff) return result.error.handle();
    }
    // Awaited, so the screen closes only after this flyout is done.
    await ask(spareChangeDisabledFlyout, { type });
    navigation?.close();
  });

  // Covers the checks before the save as well as the save. Meanwhile the button shows loading and
  // the target and the sections take no touches, so what is on screen stays what was submitted.
  const isSaving = isSubmitting || save.isUnderWay;
  return (
    <CoreScrollView
      ref={scrollView}
      contentContainerStyle={{ paddingHorizontal: DefaultScrollViewPadding, paddingTop: 10, gap: 15 }}
      bottomActionsProps={{
        description: save.waitingText,
        primaryButton: {
          text: mode === 'enable' ? t('cards.round-ups.settings.switch-on') : t('cards.round-ups.settings.save'),
          faded: !target,
          loading: isSaving,
          onPress: submit,
          testID: 'save-round-ups-button',
        },
        secondaryButton: settings?.enabled
          ? {
              text: t('cards.round-ups.settings.switch-off'),
              loading: isSwitchingOff,
              // Nobody has to go on investing until a change has its answer.
              disabled: isSaving && !save.waitingText,
              onPress: switchOff,
              testID: 'switch-off-round-ups-button',
            }
          : undefined,
      }}
    >
      <CoreView gap={5}>
        <CoreText.Heading role="heading" lineHeight="compact">
          {isChange ? t('cards.round-ups.invest-spare-change.title') : t('cards.round-ups.invest-cashback.title')}
        </CoreText.Heading>
        <CoreText.ContentLight color="text2" lineHeight="compact">
          {description}
        </CoreText.ContentLight>
      </CoreView>
      <CoreView gap={15} pointerEvents={isSaving ? 'none' : 'auto'}>
        <RoundUpsTargetSection
          type={type}
          target={target}
          onTargetChange={setTarget}
          shakeableRef={shakeable}
          parentScrollViewRef={scrollView}
          testID="roundups-target"
        />
        {children}
      </CoreView>
    </CoreScrollView>
  );
}
