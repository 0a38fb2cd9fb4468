/*
 * Gives components live access to one profile and to the state of its page, both read from the
 * profiles store by id.
 */
import { useReduxState } from '@/core/centralStore/centralStore';
import type { PublicProfile } from '@/core/schemas/socialProfiles';
import { type ProfilesGroup, type WithProfiles, getSingleProfileGroupId, profilesSlice } from './profilesSlice';

const { selectEntity, selectGroupProp } = profilesSlice.selectors;

/**
 * Undefined until some page or list has brought the profile in; it starts no fetch itself.
 */
export const useProfile = (id: string): PublicProfile | undefined =>
  useReduxState(({ profiles }: WithProfiles) => selectEntity(profiles, id));

/** What is known of a profile besides itself, while its page is there. */
export const useSingleProfileProp = <Name extends keyof ProfilesGroup>(id: string, name: Name): ProfilesGroup[Name] | undefined =>
  useReduxState(({ profiles }: WithProfiles) => selectGroupProp(profiles, getSingleProfileGroupId(id), name));
