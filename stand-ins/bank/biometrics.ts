import { remember } from './sessions';

/** What each customer's phone may give for his finger or face, in place of the password. */
export const biometrics = remember((): { touchID?: string; faceID?: string } => ({}));
