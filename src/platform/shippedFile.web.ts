import { Asset } from 'expo-asset';
import type * as phone from '@/platform/shippedFile';

export const readShippedFile: typeof phone.readShippedFile = async (asset) => (await fetch(Asset.fromModule(asset).uri)).text();
