import { useRef, useState } from 'react';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { showAlert } from '@/core/ui/components/alerts';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { CurrencyAmount } from '@/core/ui/CurrencyAmount';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { CoreSlider } from '@/core/ui/slider/CoreSlider';
import { useOneAtATime } from '@/core/util/hooks';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { useAuthorisedRequest } from '../authorisation/useAuthorisedRequest';
import { CardsAmplitudeLogger } from '../card-picture/cardLook';
import type { OwnCardLimitType } from '../cardSchemas';
import { useGetCardsLimits, useSetCardLimit } from '../cardsEndpoints';

/** Round amounts up to the highest that is allowed, and the present one, which may be above it. */
export function getLimitSteps(highest: number, present: number): number[] {
  const steps = [0.05, 0.1, 0.25, 0.5, 1].map((share) => {
    const amount = highest * share;
    const unit = 10 ** Math.max(0, Math.floor(Math.log10(amount)) - 1) * 5;
    return share === 1 ? highest : Math.max(unit, Math.round(amount / unit) * unit);
  });
  return [...new Set([...steps, present])].filter((step) => step > 0 && (step <= highest || step === present)).toSorted((a, b) => a - b);
}

export function ChangeCardLimitFlyoutContent({ type, close }: FlyoutContentProps<{ type: OwnCardLimitType }>) {
  const t = useTranslate();
  const insets = useContainerSafeAreaInsets();
  const { data } = useGetCardsLimits({});
  const limit = data?.limits.find((candidate) => candidate.type === type);
  // Until then it follows what another device sets; the steps then stay as they were.
  const [chosen, setChosen] = useState<{ max: number; present: number }>();
  const { max, present } = chosen ?? { max: limit?.max ?? 0, present: limit?.max ?? 0 };
  const setMax = (amount: number) => setChosen({ max: amount, present });
  const steps = getLimitSteps(limit?.maxAllowedLimit ?? 0, present);
  const format = useCurrencyFormatter('monetary-precision', data?.currencyCode);
  const { execute, currentlyLoading } = useAuthorisedRequest({ reason: 'UPDATE_CARDS_LIMITS' }, 'sending');
  const wasSent = useRef(false);
  const change = useOneAtATime(async () => {
    // Of a request without an answer nobody knows what it has done, or may still do.
    if (max === limit?.max && !wasSent.current) return close();
    const session = getSessionStamp();
    const result = await execute((authenticationToken) => {
      wasSent.current = true;
      return useSetCardLimit.execute({ query: { type }, body: { max, authenticationToken } });
    });
    if (result.ok) {
      CardsAmplitudeLogger.logEvent('card-limit-changed', { type });
      return close();
    }
    if (!result.error) return;
    if (!isOutcomeUnknown(result.error)) return result.error.handle();
    // What holds now is read, not guessed.
    const limits = await useGetCardsLimits.execute({}, { staleAfterMs: 0 });
    // Another account's limits say nothing of it.
    if (!isCurrentSession(session)) return result.error.handle();
    const isDone = limits.ok && limits.data?.limits.find((candidate) => candidate.type === type)?.max === max;
    if (isDone) close();
    else showAlert({ title: t(limits.ok ? 'cards.status-unchanged' : 'cards.status-unknown') });
  });
  return (
    <CoreView paddingHorizontal={20} paddingBottom={getFooterBottomOffset(insets)}>
      <CoreView alignItems="center" marginTop={15}>
        <CurrencyAmount.Large
          value={max}
          currency={data?.currencyCode}
          precision={Number.isInteger(max) ? 0 : 2}
          style={{ alignItems: 'center' }}
        />
        {limit?.spent != null && (
          <CoreText.DescriptionLight color="text2" marginTop={5}>
            {t('cards.limit.already-spent', { amount: format(limit.spent) })}
          </CoreText.DescriptionLight>
        )}
      </CoreView>
      <CoreSlider
        value={steps.indexOf(max)}
        maxValue={steps.length - 1}
        onChange={(index) => setMax(steps[index] ?? max)}
        disabled={currentlyLoading !== null}
        aria-label={t(`cards.limit.${type}`)}
        aria-valuetext={format(max)}
        testID="card-limit-slider"
      />
      <CoreView flexDirection="row" justifyContent="space-between" marginBottom={20}>
        {steps.map((step) => (
          <CoreText.Caption
            key={step}
            onPress={currentlyLoading ? undefined : () => setMax(step)}
            paddingVertical={8}
            monospacedDigits
            numberOfLines={1}
            // All five have to stand beside each other.
            maxFontSizeMultiplier={1.1}
            weight={step === max ? 600 : undefined}
            color={step === max ? undefined : 'text2'}
          >
            {format(step)}
          </CoreText.Caption>
        ))}
      </CoreView>
      <CoreButton.Primary
        text={t('cards.limit.set-to', { amount: format(max) })}
        onPress={change}
        loading={currentlyLoading !== null}
        testID="set-card-limit"
      />
    </CoreView>
  );
}
