import type * as phone from './screenBlur';

export const BlurableContent: typeof phone.BlurableContent = ({ children }) => <>{children}</>;
/** A browser's window tells nobody when it is looked at from elsewhere. */
export const ScreenBlur: typeof phone.ScreenBlur = () => <></>;
