/*
 * Asks for two declarations and sends the consent once both are ticked. After a success the crypto
 * ETN navigation decides where to go; after a failure the customer stays here with their ticks and
 * can confirm again. Declining leaves the run without sending anything from here.
 */
import { useState } from 'react';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreCheckBox } from '@/core/ui/CoreCheckBox';
import { CoreText } from '@/core/ui/CoreText';
import { FormPage } from '@/core/ui/pages/FormPage';
import { useBusy, useIsMounted } from '@/core/util/hooks';
import { keepPress } from '@/core/util/unansweredPresses';
import { useAcceptRestrictedInvestorConsent, useGetRestrictedInvestorConsentStatus } from '../cryptoEtnEndpoints';
import type { ComplexInstrumentsTestMetadata } from './complexInstrumentsTestMetadata';
import { goOnWithCryptoETN } from './cryptoEtnNavigation';
import { leaveRun } from './testRun';

/**
 * Both the checkboxes and the count needed to confirm come from this list. A third statement would
 * also need its own text component, since whatever isn't 'past' shows the future one.
 */
const statements = ['past', 'future'] as const;

/** Has the customer declare that they put only a small part of what they own into such products. */
export function CryptoETNRestrictedInvestorScreenContent({ testMetadata }: ScreenProps<{ testMetadata: ComplexInstrumentsTestMetadata }>) {
  const translate = useTranslate();
  const isMounted = useIsMounted();
  // Holds the names of the ticked statements. A press adds a name only if it is absent and removes
  // it otherwise, so there are no duplicates and the length can be compared with the number of
  // statements.
  const [declared, setDeclared] = useState<readonly string[]>([]);
  const [isBusy, accept] = useBusy(async () => {
    // Taken before the request, while the press is still being handled, so that the navigation
    // after the await can run as part of that same press.
    const asPart = keepPress();
    const result = await useAcceptRestrictedInvestorConsent.execute({});
    if (!result.ok) {
      result.error.handle();
      // When the outcome is unknown, for instance because the answer got lost, the service may
      // have stored the consent all the same. The status held so far can't be relied on then and
      // has to be fetched again.
      if (isOutcomeUnknown(result.error)) useGetRestrictedInvestorConsentStatus.invalidate({});
    } else await asPart(() => goOnWithCryptoETN(testMetadata, isMounted));
  });
  // With one of two statements ticked, 1 < 2 passes the text on what is missing; with both it is
  // undefined.
  return (
    <FormPage
      title={translate('crypto-etn.restricted-investor.title') ?? ''}
      description={translate('crypto-etn.restricted-investor.description')}
      missing={declared.length < statements.length ? translate('crypto-etn.restricted-investor.missing') : undefined}
      button={{ text: translate('UIControls.iConfirm'), loading: isBusy, onPress: accept }}
      secondaryButton={{
        text: translate('crypto-etn.restricted-investor.decline'),
        onPress: () => leaveRun('crypto-etn-restricted-investor', testMetadata),
      }}
    >
      {statements.map((statement) => {
        const isDeclared = declared.includes(statement);
        return (
          <CoreCheckBox
            key={statement}
            state={isDeclared ? 'checked' : 'unchecked'}
            onPress={() => setDeclared(isDeclared ? declared.filter((other) => other !== statement) : [...declared, statement])}
            RightContentComponent={statement === 'past' ? PastStatement : FutureStatement}
          />
        );
      })}
    </FormPage>
  );
}

/**
 * The checkbox takes a component, not an element. Defined outside the screen, these two keep their
 * identity between renders; created inline, they would be mounted anew each time a box is ticked.
 */
const PastStatement = () => <CoreText.ContentLight flex={1}>{useTranslate()('crypto-etn.restricted-investor.past')}</CoreText.ContentLight>;
const FutureStatement = () => (
  <CoreText.ContentLight flex={1}>{useTranslate()('crypto-etn.restricted-investor.future')}</CoreText.ContentLight>
);
