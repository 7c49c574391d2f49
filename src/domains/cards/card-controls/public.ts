export { OverseasLocks } from './overseas/overseas-locks';
export { default as controlsTexts } from './texts/postlogin.en.json';
