/*
 * Shows the description of a pie with links that open inside the app, or a placeholder when there
 * is none. The icon in the header and the placeholder open the same edit flyout. The description
 * itself has no edit press, so touches on it are left to its links and to expanding.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { openUrlInApp } from '@/core/util/openUrl';
import { getAccountTradingType } from '@/store/customer/customer';
import { MessageText } from '../messages/MessageText';
import { editSocialPieDescriptionFlyout } from './editSocialPieDescriptionFlyout';

/**
 * Logs before it opens, so the tap is recorded however the opening turns out.
 */
function openLink(url: string): void {
  AmplitudeLogger.logEvent('social-link-tap', {
    accountTradingType: getAccountTradingType(),
    url,
    isPreview: false,
    sourceUI: 'editable-pie-description',
  });
  void openUrlInApp(url, { dismissButtonStyle: 'done', presentationStyle: 'fullScreen' });
}

/** What the customer tells others of their pie. */
export function EditablePieDescription({ pieId, description }: { pieId: string; description?: string }) {
  const translate = useTranslate();
  const edit = editSocialPieDescriptionFlyout.useOpen(() => ({ pieId }));
  // An empty string counts as no description, just like undefined, so clearing the text brings the
  // placeholder back.
  return (
    <CoreView>
      <GroupHeader
        size="xl"
        title={translate('social.pie.description')}
        rightIcon="edit-size-default"
        rightIconSize={24}
        onRightAreaPress={edit}
      />
      <CoreView marginHorizontal={20}>
        {description ? (
          <MessageText text={description} expandable onLinkPress={openLink} testID="pie-description" />
        ) : (
          <CoreView onPress={edit} testID="pie-description-empty">
            <CoreText.DescriptionLight color="text2">{translate('social.pie.description.empty')}</CoreText.DescriptionLight>
          </CoreView>
        )}
      </CoreView>
    </CoreView>
  );
}
