/*
 * Chooses the title in the header of a post's screen. For a community with an id, it looks up the
 * community's cashtag and the instrument behind it, and shows that instrument as a link to its
 * page. In all other cases the plain title is shown.
 */
import { ScreenHeaderDefaultTitleText } from '@/core/layout/ScreenHeader';
import type { CommentsDomain } from '@/core/schemas/socialMessages';
import { instrumentScreen } from '@/features/instrument-page/instrumentScreen';
import { useInstrument, useTickerForCashtag } from '@/features/instruments/instrumentsStore';
import { FeaturedInstrument } from '../communities/FeaturedInstrument';
import { useGetCommunity } from '../communityEndpoints';

type Props = { commentsDomain: CommentsDomain; title?: string };

const openInstrument = (ticker: string) =>
  void instrumentScreen.open({ mode: 'trading', ticker, sourceUI: 'community-post', shouldShowEnjoyingTheApp: false });

/** What the post's community is about, or else the given title. */
export const PostScreenHeaderTitle = ({ commentsDomain, title }: Props) =>
  commentsDomain.type === 'community' && commentsDomain.communityId ? (
    <CommunityTitle communityId={commentsDomain.communityId} title={title} />
  ) : (
    <Title title={title} />
  );

/**
 * A component of its own because hooks can't be called conditionally: the community is requested
 * only where there is an id.
 */
function CommunityTitle({ communityId, title }: { communityId: string; title?: string }) {
  const cashtag = useGetCommunity({ path: { communityId } }).data?.data.cashtag;
  const instrument = useInstrument(useTickerForCashtag(cashtag));
  // The plain title also stands in while the community is loading and when its cashtag leads to no
  // instrument.
  return instrument ? <FeaturedInstrument ticker={instrument.ticker} onPress={openInstrument} /> : <Title title={title} />;
}

const Title = ({ title }: { title?: string }) => <ScreenHeaderDefaultTitleText textAlign="center">{title}</ScreenHeaderDefaultTitleText>;
