import type { z } from 'zod';
import type { UseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import type { TextKey } from '@/core/l10n/textKey';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { BottomActions } from '../BottomActions';
import { CoreText } from '../CoreText';
import { CoreView } from '../CoreView';

export type AiDisclaimer = { textKey: TextKey; useSetConsent: UseMutationEndpoint<{}, z.ZodType, {}>; testID: string };

export const createAiDisclaimerContent = ({ textKey, useSetConsent, testID }: AiDisclaimer) =>
  function AiDisclaimerContent({ close, onDisclaimerAccepted }: FlyoutContentProps<{ onDisclaimerAccepted: () => void }>) {
    const translate = useTranslate();
    const { execute, isLoading } = useSetConsent();
    const accept = async () => {
      const result = await execute({});
      if (!result.ok) return result.error.handle();
      close();
      onDisclaimerAccepted();
    };
    return (
      <CoreView>
        <CoreText.DescriptionLight color="text2" marginHorizontal={20} testID={`${testID}-text`}>
          {translate(textKey)}
        </CoreText.DescriptionLight>
        <BottomActions
          primaryButton={{ text: translate('UIControls.iUnderstand'), loading: isLoading, onPress: accept, testID: `${testID}-ok-button` }}
        />
      </CoreView>
    );
  };
