import { remember } from './sessions';

/** What the phone of each browser may give for the demo customer's finger or face, in place of the password. */
export const biometrics = remember((): { touchID?: string; faceID?: string } => ({}));
