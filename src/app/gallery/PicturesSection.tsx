/*
 * Draws the app's pictures as a wrapped grid under a caption for each group. It walks the exports
 * of whole image modules, so a picture added to one of them shows up here without a change.
 */
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import * as accountLogos from '@/core/ui/images/accountLogoImages';
import * as badges from '@/core/ui/images/badgeImages';
import * as brand from '@/core/ui/images/brandImages';
import * as community from '@/core/ui/images/communityImages';
import * as identity from '@/core/ui/images/identityImages';
import * as investing from '@/core/ui/images/investingImages';
import * as merchantCategories from '@/core/ui/images/merchantCategoryImages';
import * as money from '@/core/ui/images/moneyImages';
import * as outcomes from '@/core/ui/images/outcomeImages';
import * as security from '@/core/ui/images/securityImages';

/**
 * Each key is the visible caption and also the React key. Every export of these modules is
 * rendered as a component taking forceDimensions, so an export of another kind would break the
 * grid.
 */
const groups = {
  Outcomes: outcomes,
  Money: money,
  Investing: investing,
  Identity: identity,
  Security: security,
  Community: community,
  Badges: badges,
  'Account types': accountLogos,
  'Where a card was used': merchantCategories,
  Brand: brand,
};

/**
 * All pictures get the same 68 by 56 box, and "contain" keeps their proportions inside it.
 */
export function PicturesSection() {
  return (
    <CoreScrollView contentContainerStyle={{ padding: 20, gap: 24 }}>
      {Object.entries(groups).map(([title, pictures]) => (
        <CoreView key={title} gap={12}>
          <CoreText.CaptionStrong>{title}</CoreText.CaptionStrong>
          <CoreRow flexWrap="wrap" gap={12}>
            {Object.entries(pictures).map(([name, Picture]) => (
              <Picture key={name} forceDimensions={{ width: 68, height: 56, resizeMode: 'contain' }} />
            ))}
          </CoreRow>
        </CoreView>
      ))}
    </CoreScrollView>
  );
}
