export { DigipassSetup } from './parts/digipass-setup';
