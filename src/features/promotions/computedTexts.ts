const rewards = ['share', 'cash'];
const triggers = ['first-deposit', 'minimum-investment', 'cards-transactions'];

export const computedTexts = {
  'invite-a-friend.invite.{}': ['ongoing', 'completed', 'share-ahead', 'without-share', 'expired'],
  'PromoCode.title.{}.success': rewards,
  'PromoCode.title.{}.not-eligible-yet': rewards,
  'PromoCode.body.not-eligible-yet.{}': triggers,
  'PromoCode.body.valueOrder.accepted.otherAccount.{}': rewards,
  'PromoCode.body.accepted.switchToInvestRequired.{}': rewards,
  'PromoCode.body.{}.v2.{}': ['accepted', 'pending'].flatMap((status) => rewards.map((reward) => [status, reward])),
  'promo-interest.code.{}': ['BonusAttributed', 'NotEligibleYet'],
  'promo-code.claim.{}': ['minimum-investment', 'cards-transactions'],
  // Of a reward that has no words of its own the general ones speak.
  'promo-code.claim.{}.{}': [['minimum-investment', 'share']],
};
