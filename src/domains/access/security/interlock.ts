import type { Way } from './sign-on-ways';

type Ways = Readonly<Record<Way, boolean>>;

/**
 * Which ways to sign on can't be turned off: the last one, and the password while something is wrong with the
 * customer's face. `faceIdstate` is empty while all is well; otherwise biometrics stay as locked as they were.
 */
export const interlock = (isOn: Ways, faceIdstate: string, isLocked: Ways): Ways => ({
  biometrics: (isOn.biometrics && !isOn.password) || (faceIdstate !== '' && isLocked.biometrics),
  password: isOn.password && (!isOn.biometrics || faceIdstate !== ''),
});
