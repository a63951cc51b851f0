import '@/platform/start';
import 'expo-router/entry';
