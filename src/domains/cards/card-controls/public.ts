export { default as controlsTexts } from './texts/postlogin.en.json';
