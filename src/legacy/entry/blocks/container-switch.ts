import { installContainerSwitch } from '../../host/container-switch';

declare global {
  interface Window {
    containerSwitchDeclatedFunction: typeof installContainerSwitch;
  }
}

window.containerSwitchDeclatedFunction = installContainerSwitch;
