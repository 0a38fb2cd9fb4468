/*
 * Lets the customer edit the description of a pie in a flyout and keeps unsaved typing as a
 * composer draft, which a later mount reads back. The field shows what was typed or restored, and
 * otherwise the stored description, which is fetched anew on mount. Saving validates first and
 * then dispatches the edit; while the pie's edit loader runs, the input is locked and the button
 * shows progress.
 */
import { useEffect, useRef, useState } from 'react';
import { z } from 'zod';
import { dispatch, useReduxState } from '@/core/centralStore/centralStore';
import { getEditPieLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { useTranslate } from '@/core/l10n/useTranslate';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { getDraft } from '@/core/ui/composer/composerReducer';
import { getComposer, sendToComposer } from '@/core/ui/composer/composers';
import { CoreView } from '@/core/ui/CoreView';
import { CoreInput } from '@/core/ui/inputs/CoreInput';
import type { CoreInputHandle } from '@/core/ui/inputs/CoreInputBase';
import { dismissKeyboard } from '@/platform/keyboard';
import { fetchSocialOwnPie } from '../fetchSocialPies';
import { useSocialPie } from '../socialPies';
import { getPieLinkInfoGroupId, socialPiesSlice } from '../socialPiesSlice';
import { getPieDescriptionDraftId } from './editSocialPieDescriptionFlyout';

export function EditSocialPieDescriptionFlyoutContent({ pieId, close }: FlyoutContentProps<{ pieId: string }>) {
  const translate = useTranslate();
  // Built once per mount, so the schema keeps its identity between renders. 1000 characters still
  // pass, 1001 do not.
  const [validation] = useState(() => z.string().max(1000, translate('Error.invalid')));
  const stored = useSocialPie(pieId)?.description ?? '';
  const draftId = getPieDescriptionDraftId(pieId);
  // An empty draft becomes undefined rather than '', so that the ?? below falls through to the
  // stored text. A field emptied by hand is held as '' and therefore stays empty while mounted.
  const [written, setText] = useState(() => getDraft(getComposer(draftId)).text || undefined);
  const text = written ?? stored;
  // Another device may have changed it since.
  useEffect(() => void fetchSocialOwnPie({ id: pieId, groupId: getPieLinkInfoGroupId(pieId) }), [pieId]);
  const write = (next: string) => {
    setText(next);
    // A touch beside the flyout closes it.
    sendToComposer(draftId, { type: 'write', text: next === stored ? '' : next });
  };
  const isSaving = useReduxState(selectIsLoading(getEditPieLoader(pieId)));
  const input = useRef<CoreInputHandle>(null);
  const save = () => {
    // A handle that is not attached yet counts as invalid too.
    if (!input.current?.validate()) return;
    // Blanks at the ends are no change by themselves: with "Tech" stored, "Tech " closes without a
    // dispatch.
    if (text.trim() === stored) return close();
    dismissKeyboard();
    dispatch(socialPiesSlice.actions.entity.edit(pieId, { description: text }));
  };
  return (
    <CoreView paddingHorizontal={20}>
      <CoreInput.Underlined
        ref={input}
        label={translate('label.description')}
        value={text}
        onChange={write}
        validation={validation}
        multiline
        maxNumberOfLines={10}
        editable={!isSaving}
        paddingTop={12}
        autoFocusWhenEmpty
        disableAutofill
      />
      <FlyoutActions
        primaryButton={{
          text: translate('social.label.save'),
          onPress: save,
          loading: isSaving,
          faded: !validation.safeParse(text).success,
          testID: 'save-pie-description',
        }}
      />
    </CoreView>
  );
}
