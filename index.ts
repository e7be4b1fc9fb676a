import '@/platform/styles';
import '@/platform/messaging'; // A push message may start the script without a screen: its handler comes first.
import { startApp } from '@/app/main';

startApp();
