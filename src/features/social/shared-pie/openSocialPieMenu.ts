import { dispatch } from '@/core/centralStore/centralStore';
import { translate } from '@/core/l10n/translate';
import type { SocialPie } from '@/core/schemas/socialPies';
import { openActionSheet } from '@/core/ui/components/openActionSheet';
import { filterFalsy } from '@/core/util/collections';
import { socialPiesSlice } from '../socialPiesSlice';
import { sharePie } from './sharePie';

/** What else can be done with a pie of the community. */
export function openSocialPieMenu({ id, name, publicUrl, creator }: SocialPie): void {
  const actions = filterFalsy([
    publicUrl && { key: 'social.pie.share', act: () => void sharePie(publicUrl, id, name, creator?.username) },
    { key: 'social.pie.report', act: () => dispatch(socialPiesSlice.actions.entity.report(id)) },
  ]);
  openActionSheet({
    options: {
      options: [...actions.map(({ key }) => translate(key) ?? ''), translate('social.label.cancel') ?? ''],
      cancelButtonIndex: actions.length,
      destructiveButtonIndex: actions.length - 1,
    },
    callback: (index) => actions[index]?.act(),
  });
}
