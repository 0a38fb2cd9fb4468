import { getPhoneModule } from './phoneModule';

/** An iPhone keeps the service's answers on its disk, unless the service forbids it. Android's client is built without a cache. */
export const forgetHttpAnswers = async (): Promise<void> => getPhoneModule()?.forgetHttpAnswers?.();
