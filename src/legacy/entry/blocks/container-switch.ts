import { installContainerSwitch } from '../../host/container-switch';

Object.assign(window, { containerSwitchDeclatedFunction: installContainerSwitch });
